namespace Embermoor.Engine;

/// <summary>Plays single clips on the parts below its object, without a state machine.</summary>
public sealed class ClipPlayer : Component, IUpdateListItem
{
    private readonly ClipEvents _events;
    private Clock _clock = null!;
    private PosedParts? _parts;
    private string[] _names = [];
    private Clip? _clip, _lastBegun;
    private Action? _whenDone;
    private double _time;

    public ClipPlayer() => _events = new ClipEvents(this);

    /// <summary>What it can play.</summary>
    public List<Clip> Clips { get; set; } = [];

    /// <summary>The clip to play as soon as the component is live.</summary>
    public Clip? First { get; set; }

    public float Speed { get; set; } = 1;
    public bool IsPlaying => _clip != null;

    int IUpdateListItem.ListIndex { get; set; } = -1;

    /// <summary>
    /// Plays a clip from its start. The callback runs at its end, or in the next frame when nothing can be played; never after
    /// <see cref="Stop"/>.
    /// </summary>
    public void Play(string clip, Action? whenDone = null)
    {
        Stop();
        if (Clips.Find(c => c.Name == clip) is { } found && IsLive)
        {
            Begin(found, whenDone);
            return;
        }

        if (IsLive)
            Log.Warning($"There is no clip \"{clip}\" to play.", this);
        if (whenDone != null)
            Clock.Real.After(0, whenDone, this);
    }

    /// <summary>Leaves the parts where they are and drops the callback.</summary>
    public void Stop()
    {
        (_clip, _whenDone) = (null, null);
        Runtime.Current.Animators.Remove(this);
    }

    private protected override void EngineEnabled()
    {
        _clock = Clock;
        if (First != null)
            Begin(First, null);
    }

    private protected override void EngineDisabled() => Stop();

    private void Begin(Clip clip, Action? whenDone)
    {
        if (clip != _lastBegun && !clip.Tracks.Parts.All(_names.Contains))
        {
            _parts?.Reset();
            _names = [.. Clips.Append(First).OfType<Clip>().SelectMany(c => c.Tracks.Parts).Distinct()];
            _parts = new PosedParts(Object, _names);
        }

        (_clip, _lastBegun, _whenDone, _time) = (clip, clip, whenDone, -1);
        Runtime.Current.Animators.Add(this);
    }

    void IUpdateListItem.Tick()
    {
        var clip = _clip!;
        var step = _clock.Delta * Speed;
        if (step <= 0)
            return;

        var from = _time;
        var to = from < 0 ? 0 : from + step;
        for (; to >= clip.Length - 1e-4; to -= clip.Length)
        {
            _time = clip.Length;
            RaiseCues(clip, from, clip.Length);
            if (_clip != clip || _time != clip.Length)
                return;

            if (!clip.Loop)
            {
                Show(clip, 1);
                End();
                return;
            }

            from = -1;
        }

        _time = Math.Max(0, to);
        RaiseCues(clip, from, _time);
        if (_clip == clip)
            Show(clip, (float)_time / clip.Length);
    }

    private void End()
    {
        var call = _whenDone;
        Stop();
        call?.Invoke();
    }

    private void RaiseCues(Clip clip, double from, double to)
    {
        foreach (var cue in clip.Cues)
        {
            if (_clip == clip && cue.At > from + 1e-4 && cue.At <= to + 1e-4)
                _events.Raise(cue.Name, cue.Text);
        }
    }

    private void Show(Clip clip, float phase)
    {
        var t = clip.Tracks.Find(phase, out var before, out var after);
        for (var i = 0; i < before.Length; i++)
        {
            PartPose.Lerp(before[i], after[i], t, out var pose);
            _parts!.Pose(Array.IndexOf(_names, clip.Tracks.Parts[i]), pose);
        }

        foreach (var motion in clip.Tracks.Switches)
        {
            _parts!.Show(
                Array.IndexOf(_names, motion.Part), motion.Active?.IsOnAt(phase * clip.Length), motion.Alpha?.At(phase * clip.Length).X);
        }
    }
}
