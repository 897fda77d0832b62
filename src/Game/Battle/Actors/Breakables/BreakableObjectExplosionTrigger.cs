using Embermoor.Battle.Logic.Breakables;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Breakables;

/// <summary>The blast of a barrel. While its flash lasts it hurts the hero and enemies, once each, and breaks its neighbours.</summary>
public sealed class BreakableObjectExplosionTrigger : Component, IFixedUpdate
{
    /// <summary>Key of the hero's resistance to explosions, and the name of what he fell to.</summary>
    private const string Explosion = "explosion";

    private static readonly Collider[] Found = new Collider[64];

    [Content(Required = true)] private Particles _particles = null!;

    private readonly HashSet<CharacterController> _hurt = [];
    private BreakableObjectsData _data = null!;
    private Action? _onEnded;

    public void Init(BreakableObjectsData data) => _data = data;

    public void Explode(Action onEnded)
    {
        _onEnded = onEnded;
        Object.Active = true;
        _particles.Play();
    }

    public void FixedUpdate()
    {
        var mask = Layers.PlayerMask | Layers.EnemyAndBreakableObjectMask;
        var count = Physics.Overlap(Transform.Position, _data.ExplosionRadius, Found, mask);
        for (var i = 0; i < count; i++)
            Blast(Found[i]);
        Array.Clear(Found);
        if (_particles.IsPlaying)
            return;

        Object.Active = false;
        _onEnded?.Invoke();
    }

    protected override void OnDisabled() => _hurt.Clear();

    private void Blast(Collider other)
    {
        var damage = _data.ExplosionDamage;
        if (other.Tag == Tags.BreakableObject)
        {
            other.Get<BreakableObjectItem>()?.Break();
        }
        else if (other.Get<CharacterController>() is { Model: { } model } fighter && _hurt.Add(fighter))
        {
            // The same damage has to be worth it against a crowd and leave the hero alive, so his resistance takes off most of it.
            var taken = model is PlayerCharacter hero ? damage * (1 - hero.Resistance.GetValueOrDefault(Explosion)) : damage;
            var hit = new HitInfo(HitType.None, taken, null, new HitInfoProjectile(Explosion));
            model.BaseHealthCharacteristic.ApplyDamage(taken, HitType.None, hit);
        }
    }
}
