using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Shots;

/// <summary>What the hero fires with one kind of weapon.</summary>
public sealed class Weapon : Asset
{
    public string Asset { get; set; } = "";
    public WeaponType WeaponType { get; set; } = WeaponType.None;
    [Content(Required = true)] public Projectile Projectile { get; set; } = null!;

    /// <summary>Abilities that the hero has while it is worn.</summary>
    public List<string> ActiveEffects { get; set; } = [];
}
