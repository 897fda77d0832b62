using Embermoor.Battle.World.Shots;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>The 3D model, the animations and the shots that a figure has with one kind of weapon.</summary>
[Content]
public sealed class WeaponOutfit
{
    public WeaponType WeaponType { get; set; }
    [Content(Required = true)] public Template Prefab { get; set; } = null!;

    /// <summary>Names of the figure's parts that hold a weapon, one in each.</summary>
    public List<string> Hands { get; set; } = ["HandR"];
    [Content(Required = true)] public StateMachine Machine { get; set; } = null!;
    public Weapon? Weapon { get; set; }
    public AudioAsset? ShotSound { get; set; }
}

/// <summary>A table with the outfit for each kind of weapon.</summary>
public sealed class WeaponOutfits : Asset
{
    public List<WeaponOutfit> Kinds { get; set; } = [];

    public WeaponOutfit? Get(WeaponType type)
    {
        foreach (var outfit in Kinds)
        {
            if (outfit.WeaponType == type)
                return outfit;
        }

        return null;
    }
}
