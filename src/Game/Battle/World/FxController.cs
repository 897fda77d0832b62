using Embermoor.Engine;

namespace Embermoor.Battle.World;

/// <summary>Plays a particle effect with its sound, and calls back when it is over.</summary>
public class FxController : Component
{
    [Content(Required = true)] private Particles _particles = null!;
    [Content] private AudioSource? _sound = null;

    private Action? _finishCallback;

    public Particles Particles => _particles;

    /// <param name="onFinish">Called when the last particle is gone, but not if the effect is stopped or disabled before.</param>
    public virtual void Play(Action? onFinish = null)
    {
        _finishCallback = onFinish;
        _particles.Play();
        _sound?.Play();
    }

    /// <summary>Stops new particles from spawning. Those already alive stay.</summary>
    /// <param name="invokeFinish">Calls the callback now. Otherwise it is dropped.</param>
    public void Stop(bool invokeFinish = false)
    {
        _particles.Stop();
        if (invokeFinish)
            OnFinish();
        else
            _finishCallback = null;
    }

    public void Pause() => _particles.Pause();
    public void SetActive(bool value) => Object.Active = value;

    public void OnFinish()
    {
        var callback = _finishCallback;
        _finishCallback = null;
        callback?.Invoke();
    }

    protected override void OnCreated() => _particles.OnStopped += OnFinish;

    // The effect is pooled, and its next use must not call the old callback.
    protected override void OnDisabled() => _finishCallback = null;
}
