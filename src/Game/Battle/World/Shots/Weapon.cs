using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Shots;

/// <summary>The projectile and the abilities that the hero has with one kind of weapon.</summary>
public sealed class Weapon : Asset
{
    public string Asset { get; set; } = "";
    public WeaponType WeaponType { get; set; } = WeaponType.None;
    [Content(Required = true)] public Projectile Projectile { get; set; } = null!;

    /// <summary>Ids of the abilities that the hero has while he wears the weapon. Despite the name, these are no status effects.</summary>
    public List<string> ActiveEffects { get; set; } = [];
}
