using System.Numerics;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Breakables;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Breakables;

/// <summary>A thing that falls to pieces after a few hits. It is pooled: <see cref="RecreateObject"/> makes it whole again.</summary>
public sealed class BreakableObjectItem : Component, ITouchListener, IClipEvents
{
    private const string StepNumber = "step_number", BreakTrigger = "break_object", StartState = "Start";
    private const string BreakCue = "Animation_OnBreakObject";

    /// <summary>
    /// Number of damaged looks that the object's animator has. Each hit shows the next one, until the last hit breaks the object.
    /// </summary>
    [Content] private int _stepsCount = 3;

    /// <summary>The collider that takes hits.</summary>
    [Content(Required = true)] private Collider _collider = null!;

    /// <summary>The collider that blocks the way.</summary>
    [Content(Required = true)] private Collider _obstacleCollider = null!;
    [Content(Required = true)] private Animator _animator = null!;
    [Content] private BreakableObjectExplosionTrigger? _explosionTrigger = null;

    /// <summary>Asset id of the effect for a hit.</summary>
    [Content] private string _damageVFX = "";

    /// <summary>Asset id of the effect for breaking. It is spawned separately, because splinters stay longer than the object.</summary>
    [Content] private string _breakVFX = "";

    private long _currentHp;
    private int _stepIndex;
    private bool _hasFallen, _isExploding;

    /// <summary>Raised when the object has fallen to pieces. Its explosion may still go on.</summary>
    public event Action? Broken;

    /// <summary>Raised when the object is gone, whether broken or removed, and can be reused.</summary>
    public event Action? Disabled;

    public BreakableObjectsData Data { get; private set; } = null!;

    /// <summary>True from the last hit on, while the breaking animation still plays.</summary>
    public bool IsBroken => _currentHp < 1;

    public void Init(BreakableObjectsData data)
    {
        Data = data;
        _explosionTrigger?.Init(data);
    }

    public void RecreateObject()
    {
        (_currentHp, _stepIndex, _hasFallen, _isExploding) = (Math.Max(1, Data.Hp), 0, false, false);
        (_collider.Enabled, _obstacleCollider.Enabled) = (true, !Data.CanBeStomped);
        _explosionTrigger?.Object.Active = false;
        Object.Active = true;
        _animator.Set(StepNumber, 0);
        _animator.Play(StartState);
    }

    /// <summary>Counts one hit on the object, however strong it was.</summary>
    public void Damage()
    {
        if (IsBroken)
            return;

        _currentHp--;
        if (IsBroken)
            PlayBreakAnimation();
        else
            PlayDamageAnimation();
    }

    public void Break()
    {
        _currentHp = Math.Min(_currentHp, 1);
        Damage();
    }

    public void DisableObject()
    {
        Object.Active = false;
        Disabled?.Invoke();
    }

    void ITouchListener.OnTouchEnter(Collider other)
    {
        if (other.Tag == Tags.Player && Data.CanBeStomped)
            Damage();
    }

    void IClipEvents.OnClipEvent(string name, string text)
    {
        if (name != BreakCue || !IsBroken || _hasFallen)
            return;

        _hasFallen = true;
        Broken?.Invoke();
        DisableIfDone();
    }

    private void PlayDamageAnimation()
    {
        Show(_damageVFX);
        _stepIndex = Math.Min(_stepIndex + 1, _stepsCount);
        _animator.Set(StepNumber, _stepIndex);
    }

    private void PlayBreakAnimation()
    {
        Show(_breakVFX);
        _collider.Enabled = _obstacleCollider.Enabled = false;
        _animator.SetTrigger(BreakTrigger);
        if (!Data.IsExplosive || _explosionTrigger == null)
            return;

        _isExploding = true;
        _explosionTrigger.Explode(OnExplosionEnded);
    }

    private void OnExplosionEnded()
    {
        _isExploding = false;
        DisableIfDone();
    }

    private void DisableIfDone()
    {
        if (_hasFallen && !_isExploding)
            DisableObject();
    }

    private void Show(string effect) =>
        EnvironmentEffectMetaController.Instance.SpawnParticle(effect, Transform.Position, Quaternion.Identity);
}
