using Embermoor.Battle.World;
using Embermoor.Core.SceneScripts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Actors.Enemies.Looks;

/// <summary>Effects around an enemy's figure: while it lives, moves, attacks and dies, and when it is hit.</summary>
public sealed class EnemyFxController : CharacterFxController
{
    /// <summary>Seconds in which the enemy fades out before a teleport, and in again after it.</summary>
    private const float FadeTime = 0.3f;

    /// <summary>
    /// Pause between two hit flashes. One that comes soon after the pause is faint, or an enemy under steady fire would stay white. Even the
    /// strongest leaves enough of its colours to tell what it is.
    /// </summary>
    private const int FramesBetweenFlashes = 20;
    private const float StrongFlash = 0.55f, FaintFlash = 0.25f;

    [Content] private List<SceneObject> _auraParticles = [];
    [Content] private List<SceneObject> _moveParticles = [];
    [Content] private List<SceneObject> _attackAurasParticles = [];

    /// <summary>Effects that play at death, which lasts until all of them have stopped.</summary>
    [Content] private List<SceneObject> _deathAurasParticles = [];
    [Content] private bool _isRandomDeathAura = false;
    [Content] private float _dieDelayTime = 0;

    /// <summary>Seconds in which the body dissolves.</summary>
    [Content] private float _dissolveTime = 1.5f;

    /// <summary>Seconds until the body starts to dissolve. With a negative value the body stays.</summary>
    [Content] private float _dissolveTimeDelay = 0;

    /// <summary>Seconds that a hit flash takes to rise, and the same again to fade. 0 switches the flash off.</summary>
    [Content] private float _rimHitDuration = 0.2f;
    [Content] private float _rimHitDelay = 0;
    [Content] private EnemyUniqueFxController? _unique = null;

    private long _nextFlashFrame = -FramesBetweenFlashes;
    private float _flashStrength;
    private int _stoppingMoves;
    private Action? _onMoveStopped;

    private readonly List<Particles> _watched = [];
    private Action? _callback;
    private Tween? _flash, _dissolve, _fade, _vanishing, _appearing, _shooting;

    public override void OnDamageReceived(WeaponType weaponType)
    {
        base.OnDamageReceived(weaponType);
        _unique?.OnDamageReceived(weaponType);
        RunRimHit();
    }

    public void RunRimHit()
    {
        if (Frame.Count < _nextFlashFrame)
            return;

        var isFaint = EnemiesManager.Instance.IsHeroCovered || Frame.Count < _nextFlashFrame + FramesBetweenFlashes;
        _flashStrength = isFaint ? FaintFlash : StrongFlash;
        _nextFlashFrame = Frame.Count + FramesBetweenFlashes;
        _flash?.Restart();
    }

    public void RunShot(float delay)
    {
        if (_unique == null)
            return;

        if (delay > 0)
            (_shooting ??= new Sequence(this).Append(_unique.Shot).Keep()).Delay(delay).Restart();
        else
            _unique.Shot();
    }

    public void TeleportStart(float delay) => _vanishing?.Delay(delay).Restart();
    public void TeleportFinish(float delay) => _appearing?.Delay(delay).Restart();
    public void Divide() => _unique?.Divide();

    public void PlayAttack()
    {
        if (_attackAurasParticles.Count == 0)
            return;

        SetActive(_auraParticles, false);
        Watch(_attackAurasParticles, FinishAttack);
    }

    public void FinishAttack()
    {
        SetActive(_attackAurasParticles, false);
        SetActive(_auraParticles, true);
    }

    public void PlayMove()
    {
        SetActive(_moveParticles, true);
        foreach (var effect in _moveParticles)
            effect.Get<ScriptableAnimation>()?.Play();
    }

    /// <summary>Stops the effects of walking. They stay visible until the last of their animations has ended.</summary>
    public void StopMove()
    {
        // This call counts as one, so that an animation that ends at once can't hide the others.
        _stoppingMoves = 1;
        foreach (var effect in _moveParticles)
        {
            if (!effect.Active || effect.Get<ScriptableAnimation>() is not { } animation)
                continue;

            _stoppingMoves++;
            animation.Stop(_onMoveStopped ??= OnMoveStopped);
        }

        OnMoveStopped();
    }

    /// <summary>Plays the death effects and calls back when all have stopped, or at once if there are none.</summary>
    public void RunDieVfx(Action callback)
    {
        SetActive(_auraParticles, false);
        SetActive(_attackAurasParticles, false);
        SetActive(_moveParticles, false);
        if (_dieDelayTime > 0)
            After(_dieDelayTime, () => ShowDeath(callback));
        else
            ShowDeath(callback);

        _flash?.Stop();
        EndTeleport();
        if (Look == null)
            return;

        Look.Flash = 0;
        if (_dissolveTimeDelay < 0)
            return;

        _dissolve ??= Look.DissolveTo(1, _dissolveTime).From(0).Delay(_dissolveTimeDelay).Ease(Ease.Linear).Keep();
        _dissolve.Restart();
    }

    /// <summary>Resets all effects for the enemy's next life.</summary>
    public void RunLiveVfx()
    {
        SetActive(_deathAurasParticles, false);
        SetActive(_auraParticles, true);
        _dissolve?.Stop();
        EndTeleport();
        if (Look != null)
            (Look.Dissolve, Look.Flash) = (0, 0);
    }

    /// <summary>Plays the effect that removes the corpse, and then calls back.</summary>
    public void DestroyCorpse(Action callback)
    {
        if (_unique != null)
            _unique.DestroyCorpse(callback);
        else
            callback();
    }

    protected override void OnCreated()
    {
        _vanishing = new Sequence(this).Append(Vanish).Keep();
        _appearing = new Sequence(this).Append(Appear).Keep();
        _fade = Look?.DissolveTo(1, FadeTime).Ease(Ease.Linear).Keep();
        EndTeleport();
        if (_rimHitDuration <= 0 || Look is not { } look)
            return;

        _flash = Tweens.Change(() => 0, flash => look.Flash = flash * _flashStrength, 1f, _rimHitDuration, this)
            .Loop(2, LoopKind.PingPong).Delay(_rimHitDelay).Ease(Ease.Linear).On(Clock.Game).Keep();
        _flash.Stop();
    }

    private void OnMoveStopped()
    {
        if (--_stoppingMoves == 0)
            SetActive(_moveParticles, false);
    }

    private void ShowDeath(Action callback)
    {
        if (_isRandomDeathAura && _deathAurasParticles.Count > 0)
            Watch([_deathAurasParticles[VisualRandom.Range(0, _deathAurasParticles.Count)]], callback);
        else
            Watch(_deathAurasParticles, callback);
    }

    /// <summary>Shows effects and calls back when all have stopped. The callback of an earlier call is dropped.</summary>
    private void Watch(List<SceneObject> effects, Action callback)
    {
        Unwatch();
        _callback = callback;
        foreach (var effect in effects)
        {
            effect.Active = true;
            if (effect.GetInChildren<Particles>() is not { } particles)
            {
                Debug.LogError($"{Object.Name}: Effect '{effect.Name}' does not contain any particles");
                continue;
            }

            particles.OnStopped += OnStopped;
            _watched.Add(particles);
        }

        OnStopped();
    }

    private void OnStopped()
    {
        foreach (var particles in _watched)
        {
            if (particles.IsPlaying)
                return;
        }

        var callback = _callback;
        Unwatch();
        callback?.Invoke();
    }

    private void Unwatch()
    {
        foreach (var particles in _watched)
            particles.OnStopped -= OnStopped;

        _watched.Clear();
        _callback = null;
    }

    private void Vanish()
    {
        _unique?.TeleportStart();
        Fade(1);
    }

    private void Appear()
    {
        _unique?.TeleportFinish();
        Fade(0);
    }

    private void Fade(float dissolve) => _fade?.To(dissolve, FadeTime).Play();

    /// <summary>Cancels all effects of a teleport or a shot that are still to come.</summary>
    private void EndTeleport()
    {
        _shooting?.Stop();
        _vanishing?.Stop();
        _appearing?.Stop();
        _fade?.Stop();
    }

    private static void SetActive(List<SceneObject> effects, bool value)
    {
        foreach (var effect in effects)
            effect.Active = value;
    }
}
