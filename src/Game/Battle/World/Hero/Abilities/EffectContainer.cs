using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Abilities;

/// <summary>Orbs or blades that circle the hero. They hurt every enemy that they touch, and put a status effect on it.</summary>
public sealed class EffectContainer : Component
{
    [Content(Required = true)] private List<ColliderElement> _elements = [];

    // An ability that the hero holds twice is in the list twice, and hurts twice.
    private readonly List<ActiveEffectAbility> _abilities = [];
    private PlayerCharacter _hero = null!;

    public ActiveEffectContainerKind ContainerKind { get; set; }
    public ActiveEffectKind EffectKind { get; set; }

    public void Activate(PlayerCharacter hero, ActiveEffectAbility ability)
    {
        _hero = hero;
        _abilities.Add(ability);
        Object.Active = true;
    }

    public void Deactivate(ActiveEffectAbility ability)
    {
        _abilities.Remove(ability);
        Object.Active = _abilities.Count > 0;
    }

    protected override void OnCreated()
    {
        foreach (var element in _elements)
            element.Triggered += OnTriggered;
    }

    private void OnTriggered(Collider other)
    {
        if (!_hero.BaseHealthCharacteristic.IsAlive || _hero.BaseHealthCharacteristic.IsRising)
            return;

        if (other.GetInParents<EnemyController>()?.Character is not { } enemy)
            return;

        foreach (var ability in _abilities.ToArray())
        {
            _hero.ApplyEffect(enemy, new EffectParams(ability.AbilityId, ability.ActiveEffectKind));
            ability.Container.ApplyCollisionHit(enemy as ICollisionDamageReceiver, ability.ActiveEffectKind, EffectKind);
        }
    }
}

/// <summary>A trigger zone that raises an event for each collider that enters.</summary>
public sealed class ColliderElement : Component, IZoneListener
{
    public event Action<Collider>? Triggered;

    public void OnZoneEnter(Collider other) => Triggered?.Invoke(other);
}
