namespace Embermoor.Engine;

public sealed partial class Particles
{
    private const double Epsilon = 1e-4;

    private readonly List<Particles> _family = [];
    private Clock _clock = null!;
    private double _time, _stopped = double.PositiveInfinity;
    private bool _isRunning, _isPaused, _stoppedEventPending;
    private Lamp? _lamp;
    private float _density = 1;

    /// <summary>
    /// Raised once per run, when the last particle has died, children included. Not raised when the object is deactivated.
    /// </summary>
    public event Action? OnStopped;

    /// <summary>
    /// True until emission has ended and the last particle has died, children included. Computed from the authored times, so it doesn't
    /// depend on rendering.
    /// </summary>
    public bool IsPlaying => _isRunning || IsChildPlaying;

    int IUpdateListItem.ListIndex { get; set; } = -1;

    /// <summary>Starts a new run, or resumes after a pause.</summary>
    public void Play()
    {
        if (!IsLive)
            return;

        Gather();
        if (_family.Exists(static one => one is { _isPaused: true, _isRunning: true }))
        {
            foreach (var one in _family)
                one._isPaused = false;
            return;
        }

        foreach (var one in _family)
            one.BeginRun();
        _stoppedEventPending = true;
    }

    /// <summary>Stops emitting; existing particles live on.</summary>
    public void Stop()
    {
        Gather();
        foreach (var one in _family)
            one._stopped = Math.Min(one._stopped, one._time);
    }

    /// <summary>Removes all particles at once, without raising <see cref="OnStopped"/>.</summary>
    public void Clear()
    {
        Gather();
        foreach (var one in _family)
            one.End();
    }

    /// <summary>Freezes the particles where they are.</summary>
    public void Pause()
    {
        Gather();
        foreach (var one in _family)
            one._isPaused = true;
    }

    /// <summary>Simulates this many seconds, then pauses.</summary>
    public void Pause(double at)
    {
        Clear();
        Play();
        foreach (var one in _family)
            (one._time, one._isPaused) = (at, true);
    }

    /// <summary>Thins out what is emitted from now on, and dims the lamp. 1 is all of it.</summary>
    public void SetDensity(float density)
    {
        foreach (var one in _family)
            one._density = density;
    }

    private protected override void EngineEnabled()
    {
        _clock = Clock;
        if (Object.Rectangle == null)
            Runtime.Current.Quads.Add(this);
        else if (Get<ParticleImage>() == null)
            Object.Add<ParticleImage>();
        _lamp ??= Get<Lamp>();
        if (!PlayOnEnable)
        {
            Shine();
            return;
        }

        BeginRun();
        Gather();
        _stoppedEventPending = true;
    }

    private protected override void EngineDisabled()
    {
        Runtime.Current.Quads.Remove(this);
        End();
    }

    void IUpdateListItem.Tick()
    {
        if (_isPaused)
            return;

        if (_isRunning)
        {
            _time += _clock.Delta;
            if (_time >= GoneAt - Epsilon)
            {
                _isRunning = false;
                _count = 0;
            }

            Shine();
        }

        if (_isRunning || IsChildPlaying)
            return;

        Runtime.Current.Effects.Remove(this);
        if (!_stoppedEventPending)
            return;

        _stoppedEventPending = false;
        OnStopped?.Invoke();
    }

    private void BeginRun()
    {
        (_isRunning, _isPaused, _time, _stopped) = (true, false, 0, double.PositiveInfinity);
        (_shown, _owed, _count) = (0, 0, 0);
        Runtime.Current.Effects.Add(this);
        Shine();
    }

    private void Shine()
    {
        if (_lamp == null)
            return;

        _lamp.Enabled = _isRunning;
        _lamp.Fade = _density * (LampLife > 0 ? Math.Max(0, 1 - (float)_time / LampLife) : 1);
    }

    private void End()
    {
        (_isRunning, _isPaused, _stoppedEventPending, _count) = (false, false, false, 0);
        Runtime.Current.Effects.Remove(this);
        Shine();
    }

    /// <summary>When the last particle of this run is gone.</summary>
    private double GoneAt
    {
        get
        {
            var ends = Math.Min(_stopped, Loop ? double.PositiveInfinity : Wait + Duration);
            if (double.IsPositiveInfinity(ends))
                return ends;

            var last = double.NegativeInfinity;
            if (Rate > 0)
            {
                last = ends;
            }
            else
            {
                foreach (var burst in Bursts)
                    last = Math.Max(last, Loop ? ends : Math.Min(ends, Wait + burst.Last));
            }

            return Math.Max(ends, last + Life.Max);
        }
    }

    private bool IsChildPlaying
    {
        get
        {
            for (var i = 1; i < _family.Count; i++)
            {
                if (_family[i]._isRunning)
                    return true;
            }

            return false;
        }
    }

    /// <summary>This system first, then its active children.</summary>
    private void Gather()
    {
        _family.Clear();
        Object.GetAllInChildren(_family);
        _family.RemoveAll(static one => !one.Enabled);
        _family.Remove(this);
        _family.Insert(0, this);
    }
}
