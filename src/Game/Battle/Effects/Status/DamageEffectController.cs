using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.World;
using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Starts, shows and ends the status effects on one fighter, also those without damage.</summary>
public sealed class DamageEffectController : Component
{
    /// <summary>
    /// Parent of the visuals that belong in the middle of the body. Without a value, they are attached to the controller's own object.
    /// </summary>
    [Content] private SceneObject? _heart = null;

    /// <summary>The status effects that run on the fighter, in the order in which they began.</summary>
    public List<DamageEffect> AllDamageEffects { get; } = [];

    /// <summary>
    /// Shows a status effect. If one of the same kind is running, its <see cref="DamageEffect.Update"/> is called instead.
    /// </summary>
    public void AddEffect(ActiveEffect effect, CharacterController fighter) =>
        AddEffect(EffectsBuilder.CreateInstance(new DamageEffectData(effect, fighter)));

    public void AddEffect(DamageEffect damageEffect)
    {
        if (HasEffect(damageEffect.Kind) is { } running)
        {
            running.Update();
            return;
        }

        var parent = GetEffectParent(damageEffect.Kind);
        damageEffect.Run(new SpawnPoint(parent.Transform.Position, parent), RemoveEffect);
        if (damageEffect.IsFinished)
            return;

        damageEffect.OnFinished += Forget;
        AllDamageEffects.Add(damageEffect);
    }

    public void RemoveEffect(DamageEffect effect) => effect.Finish();

    public void RemoveAllEffects()
    {
        for (var i = AllDamageEffects.Count - 1; i >= 0; i--)
            AllDamageEffects[i].Finish();
    }

    public DamageEffect? HasEffect(ActiveEffectKind type)
    {
        foreach (var effect in AllDamageEffects)
        {
            if (effect.Kind == type)
                return effect;
        }

        return null;
    }

    public SceneObject GetEffectParent(ActiveEffectKind kind) =>
        _heart != null && DamageEffectMetaController.Instance.Looks.Find(kind) is { AtHeart: true } ? _heart : Object;

    protected override void OnDestroyed() => RemoveAllEffects();

    private void Forget(DamageEffect effect)
    {
        effect.OnFinished -= Forget;
        AllDamageEffects.Remove(effect);
    }
}
