using System.Numerics;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.World.Shots;

/// <summary>Creates projectiles from the templates in <see cref="BattleCommonResources"/>, by their asset ids.</summary>
public sealed class ProjectileSpawnFactory(BattleCommonResources resources) : IIdentifiableComponentSpawnFactory<ProjectileController>
{
    /// <summary>Creates the projectile with this asset id. Null for an object that isn't a projectile.</summary>
    /// <exception cref="KeyNotFoundException">The table doesn't list the id.</exception>
    public ProjectileController? Spawn(string id) => Find(id) is { } template ? Named(template.Spawn(), id) : null;

    public ProjectileController Spawn(string id, SpawnPoint point) => Find(id) is { } template
        ? Named(template.Spawn(point.Position, Quaternion.Identity), id)
        : throw new InvalidOperationException($"No projectile {id}");

    public async Task<ProjectileController?> SpawnAsync(string id)
    {
        await Frame.Next();
        return Spawn(id);
    }

    private ProjectileController? Find(string id) =>
        resources.TryGetItemById(id, out var item) ? item.Get<ProjectileController>() : throw new KeyNotFoundException(id);

    // The object's name decides to which pool it returns.
    private static ProjectileController Named(ProjectileController projectile, string id)
    {
        projectile.Object.Name = id;
        return projectile;
    }
}
