using Embermoor.Engine;

namespace Gallery.TestScenes;

/// <summary>Removes a loot effect that touches the player at the end of a level, once its particles have reached him.</summary>
public sealed class DestroyPS : Component, IZoneListener, ITouchListener
{
    public bool IsEndDie { get; set; }

    public void OnTouchEnter(Collider other) => Log.Info($"{Name} bumps into {other.Name}");

    public void OnZoneEnter(Collider other)
    {
        Log.Info($"{Name} touches {other.Name}");
        if (!IsEndDie || other.Layer != LayerTable.Parse("Player"))
            return;

        var particles = Get<Particles>()!;
        particles.OnStopped += Object.Destroy;
        After(particles.Duration, particles.Stop);
    }
}
