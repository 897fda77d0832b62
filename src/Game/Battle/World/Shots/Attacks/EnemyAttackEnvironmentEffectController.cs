using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>Lets zones and strikes come down where the hero stands, one after another.</summary>
public sealed class EnemyAttackEnvironmentEffectController : Component, ILateUpdate
{
    private const float MinDelay = 0.015f;

    private readonly List<Attack> _attacks = [];
    private IAttacker _attacker = null!;
    private IProjectileDamageApplier _model = null!;

    public void Init(IAttacker attacker, IProjectileDamageApplier model) => (_attacker, _model) = (attacker, model);

    /// <summary>Starts a sequence. Several can run at the same time.</summary>
    /// <param name="callback">Called after the last effect, when the enemy's target position has been reset.</param>
    public void RunSequence(EnvironmentEffectsSequence sequence, Action? callback, bool playSoundOnStart)
    {
        if (!IsLive)
            return;

        if (playSoundOnStart)
            _attacker.PlayAttackSound();
        _attacks.Add(new Attack(sequence, callback));
    }

    public void Stop() => _attacks.Clear();

    public void LateUpdate()
    {
        if (!_attacker.IsPlaying)
            return;

        for (var i = 0; i < _attacks.Count; i++)
        {
            var attack = _attacks[i];
            attack.Elapsed += Time.Delta;
            while (attack.Next < attack.Sequence.Settings.Count && attack.Elapsed >= attack.Due - 1e-4f)
                RunEffects(attack.Sequence.Settings[attack.Next++].EnvironmentEffect);
            if (attack.Next < attack.Sequence.Settings.Count)
                continue;

            _attacks.RemoveAt(i--);
            if (attack.Callback == null)
                continue;

            _attacker.TargetPosition = default;
            attack.Callback();
        }
    }

    protected override void OnDisabled() => Stop();

    private void RunEffects(EnvironmentEffect effect)
    {
        if (_attacker.Target is not { } target)
            return;

        var place = target.Transform.Position;
        foreach (var settings in effect.EnvironmentEffectSettings)
        {
            if (settings.MoveType == EnvironmentEffectMoveType.SpawnOnPlayerPoint)
            {
                EnvironmentEffectMetaController.Instance.SpawnEnvironmentEffect(settings.SpawnEffect, _model, place, place,
                    settings.Speed, settings.Delay, Tags.Player, Get<CharacterController>(), settings.ShotSequence);
            }
        }
    }

    private sealed class Attack(EnvironmentEffectsSequence sequence, Action? callback)
    {
        private int _next;

        public EnvironmentEffectsSequence Sequence => sequence;
        public Action? Callback => callback;
        public float Elapsed { get; set; }
        public float Due { get; private set; } = DelayOf(sequence, 0);

        public int Next
        {
            get => _next;
            set => Due += DelayOf(sequence, _next = value);
        }

        private static float DelayOf(EnvironmentEffectsSequence sequence, int entry) =>
            entry >= sequence.Settings.Count ? 0 : sequence.Settings[entry].StartDelay is > 0 and var delay ? delay : MinDelay;
    }
}
