using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Beside an enemy's animator: tells it what happens, and hears its clips.</summary>
public sealed class EnemyAnimationController : Component, IClipEvents
{
    private const string HitTrigger = "on_hit", AttackTrigger = "on_attack", DieFlag = "is_dead";

    private Animator? _animator;
    private EnemyAudioController? _audio;

    public event Action? OnDieFinished;
    public event Action? OnAttack;
    public event Action? OnAim;

    public Animator? Animator => _animator ??= Get<Animator>();

    public void Initialize(EnemyAudioController? audio) => _audio = audio;

    public void SetAnimationSpeed(float speed)
    {
        if (Animator != null)
            Animator.Speed = speed;
    }

    public void ProcessHit() => Animator?.SetTrigger(HitTrigger);
    public void ProcessAttack() => Animator?.SetTrigger(AttackTrigger);
    public void ProcessDeath() => SetDied(true);

    /// <summary>The end of the last movement is told, at once where there is none.</summary>
    public void SetDied(bool value)
    {
        if (Animator == null)
        {
            if (value)
                OnDieFinished?.Invoke();
            return;
        }

        Animator.Set(DieFlag, value);
        if (value)
            _audio?.PlayDeathSound();
    }

    public void OnClipEvent(string name, string text)
    {
        switch (name)
        {
            case "AnimationEvent_Died":
                OnDieFinished?.Invoke();
                break;
            case "OnAiming":
                OnAim?.Invoke();
                break;
            case "OnAttackStart":
                OnAttack?.Invoke();
                break;
            case "AnimationEvent_Sound":
                _audio?.PlaySound(text);
                break;
        }
    }
}
