using Embermoor.Battle.Effects.Status;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots;

/// <summary>Shows on a projectile which status effects it carries.</summary>
public sealed class ProjectileAbilityEffects : Component
{
    [Content(Required = true)] private StatusLooks _looks = null!;

    /// <summary>The trails created so far, with their templates. Each is kept for later flights.</summary>
    private readonly List<(Template Template, SceneObject Shown)> _trails = [];

    public void ActivateEffects(WeaponInfo? weaponInfo, ActiveEffectsManager? manager)
    {
        StopAll();
        if (weaponInfo == null || manager == null)
            return;

        for (var i = 0; i < weaponInfo.ActiveEffects.Count; i++)
        {
            if (manager.GetData(weaponInfo.ActiveEffects[i].Effect) is { } effect && _looks.Find(effect.Kind)?.Trail is { } trail)
                Show(trail);
        }
    }

    public void StopAll()
    {
        foreach (var (_, shown) in _trails)
            shown.Active = false;
    }

    private void Show(Template trail)
    {
        foreach (var (template, shown) in _trails)
        {
            if (template != trail)
                continue;

            shown.Active = true;
            return;
        }

        _trails.Add((trail, trail.Spawn(Object)));
    }
}
