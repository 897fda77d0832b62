using Embermoor.Engine;

namespace Embermoor.Battle.World;

/// <summary>One particle effect, and who wants to know when it is over.</summary>
public class FxController : Component
{
    [Content(Required = true)] private Particles _particles = null!;
    [Content] private AudioSource? _sound = null;

    private Action? _finishCallback;

    public Particles Particles => _particles;

    /// <param name="onFinish">Comes when the last particle is gone; not when the effect is stopped or switched off before.</param>
    public virtual void Play(Action? onFinish = null)
    {
        _finishCallback = onFinish;
        _particles.Play();
        _sound?.Play();
    }

    /// <summary>Nothing new comes; what is there lives on.</summary>
    /// <param name="invokeFinish">Whoever waits for the end is called now, else never.</param>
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

    // A pooled effect serves somebody else next.
    protected override void OnDisabled() => _finishCallback = null;
}
