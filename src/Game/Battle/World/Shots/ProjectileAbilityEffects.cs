using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots;

/// <summary>Shows on a projectile which status effects it carries.</summary>
public sealed class ProjectileAbilityEffects : Component
{
    [Content] private List<AbilityEffect> _effects = [];

    public void ActivateEffects(WeaponInfo? weaponInfo, ActiveEffectsManager? manager)
    {
        StopAll();
        if (weaponInfo == null || manager == null)
            return;

        for (var i = 0; i < weaponInfo.ActiveEffects.Count; i++)
        {
            if (manager.GetData(weaponInfo.ActiveEffects[i].Effect) is { } effect)
                Show(effect.Kind);
        }
    }

    public void StopAll()
    {
        foreach (var effect in _effects)
            effect.Look.Active = false;
    }

    private void Show(ActiveEffectKind kind)
    {
        foreach (var effect in _effects)
        {
            if (effect.Kind == kind)
                effect.Look.Active = true;
        }
    }

    [Content]
    public sealed class AbilityEffect
    {
        public ActiveEffectKind Kind { get; set; }
        [Content(Required = true)] public SceneObject Look { get; set; } = null!;
    }
}
