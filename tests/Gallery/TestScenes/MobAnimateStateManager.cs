using System.Numerics;
using Embermoor.Engine;

namespace Gallery.TestScenes;

/// <summary>A mob that dies at the first touch and leaves one of three kinds of loot.</summary>
public sealed class MobAnimateStateManager : Component, IZoneListener
{
    private static readonly (string Effect, int Count)[] Loot =
        [("PS_Loot_Animated", 10), ("PS_Loot_Static", 5), ("PS_Loot_Static_Sword", 1)];

    private bool _hasDied;

    [Content(ByCodeOnly = true)]
    public TestDieSpawn? Spawner { get; set; }

    public void OnZoneEnter(Collider other)
    {
        if (_hasDied)
            return;

        _hasDied = true;
        GetInChildren<Animator>()!.Set("is_dead", true);
        After(1, DropLoot);
    }

    private void DropLoot()
    {
        var (effect, count) = Loot[VisualRandom.Range(0, Loot.Length)];
        var loot = Content.Load<Template>(effect)!.Spawn(Transform.Position, Quaternion.Identity).Get<Particles>()!;
        loot.Limit = count;
        loot.Bursts = [new Burst { Count = count }];
        Spawner?.OnMobDied(Object, loot);
        After(0.5, Object.Destroy);
    }
}
