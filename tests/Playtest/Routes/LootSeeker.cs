using System.Numerics;
using Embermoor.Battle.Actors.Breakables;
using Embermoor.Battle.Pickups;
using Embermoor.Engine;

namespace Playtest.Routes;

/// <summary>Money flies to the hero by itself, but he has to step on an item, and run through a crate or a chest.</summary>
internal sealed class LootSeeker
{
    /// <summary>Decisions after which an item counts as out of reach.</summary>
    private const int Patience = 24;

    private readonly LayerMask _walls = LayerMask.Of("Obstacle", "Frame", "Water");

    /// <summary>By position, since the items are pooled.</summary>
    private readonly Dictionary<Vector3, int> _attempts = [];

    /// <summary>The direction to the nearest item in plain sight, or null.</summary>
    public Vector2? Next(Vector3 hero)
    {
        var item = Live.All<EquipmentLootController>().Select(loot => loot.Transform.Position)
            .Concat(Live.All<BreakableObjectItem>().Where(IsWorthBreaking).Select(thing => thing.Transform.Position))
            .Where(position => _attempts.GetValueOrDefault(position) < Patience && IsInSight(hero, position))
            .OrderBy(position => Vector3.Distance(hero, position))
            .Cast<Vector3?>().FirstOrDefault();
        if (item is not { } target)
            return null;

        _attempts[target] = _attempts.GetValueOrDefault(target) + 1;
        return Vector2.Normalize(new Vector2(target.X - hero.X, target.Z - hero.Z) + new Vector2(1e-4f));
    }

    private static bool IsWorthBreaking(BreakableObjectItem thing) =>
        thing is { IsBroken: false, Data: { CanBeStomped: true } data } && data.Crystals + data.Gold + data.DropLoot.Count > 0;

    private bool IsInSight(Vector3 hero, Vector3 item)
    {
        var offset = (item - hero) with { Y = 0 };
        return offset.Length() < Threats.ViewDistance
            && !Physics.Ray(hero with { Y = 0.3f }, Rotations.SafeNormalize(offset), offset.Length(), out _, _walls);
    }
}
