namespace Embermoor.Engine;

/// <summary>Moves the parts below its object as a <see cref="StateMachine"/> says.</summary>
/// <remarks>
/// Cues reach the <see cref="IClipEvents"/> on this object, else on the nearest one above that has any, wherever the model is
/// and whether it is drawn or not.
/// </remarks>
public sealed partial class Animator : Component, IUpdateListItem
{
    private const double Epsilon = 1e-5;

    private readonly ClipEvents _events;
    private Clock _clock = null!;
    private StateMachine.State? _state;

    /// <summary>Normalised time, 0 to 1; the second one belongs to the underlying state.</summary>
    private double _phase, _phaseBelow;
    private bool _isFresh, _atEnd, _saidEnd;
    private int _entries;

    /// <summary>No transition held at the last check, and neither the state nor a parameter has changed since.</summary>
    private bool _isChecked;

    public Animator() => _events = new ClipEvents(this);

    /// <summary>At run time, parameters of the same name keep their values.</summary>
    public StateMachine? Machine
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (IsLive)
                Begin();
        }
    }

    /// <summary>At 0 nothing moves and no transition is taken.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The name of the current state.</summary>
    public string State => _state?.Name ?? "";

    /// <summary>Seconds of one pass through the state it is in, at the state's own speed. 0 for one that stands still.</summary>
    public float StateLength => _state != null && SpeedOf(_state) is > 0 and var speed ? LengthOf(_state) / speed : 0;

    public IReadOnlyList<Clip> Clips => Machine?.Clips ?? [];

    int IUpdateListItem.ListIndex { get; set; } = -1;

    /// <summary>Jumps to a state, by default without a cross-fade.</summary>
    public void Play(string state, float mix = 0)
    {
        if (Machine?.FindState(state) is not { } found)
            Log.Warning($"There is no state \"{state}\" to play.", this);
        else if (IsLive)
            Enter(found, mix);
    }

    private protected override void EngineEnabled()
    {
        _clock = Clock;
        Begin();
        Runtime.Current.Animators.Add(this);
    }

    private protected override void EngineDisabled()
    {
        Runtime.Current.Animators.Remove(this);
        DropTriggers();
        _entries++;
    }

    private void Begin()
    {
        DropTriggers();
        (_state, _isFresh) = (null, false);
        _entries++;
        if (Machine is not { States.Count: > 0 } machine)
            return;

        Bind(machine);
        Enter(machine.States[0], 0);
        ShowPose();
    }

    void IUpdateListItem.Tick()
    {
        var step = _clock.Delta * Speed;
        if (step <= 0 || _state == null)
            return;

        if (!_isFresh && !CheckTransitions())
        {
            var entry = _entries;
            Advance(step);
            if (_atEnd && entry == _entries)
                CheckTransitions();
        }

        if (_isFresh)
        {
            _isFresh = false;
            RaiseCues(_phase > 0 ? _phase : -1, _phase);
        }
        // A cue's listener may have deactivated the object or removed its state machine.
        if (IsLive && _state != null)
            ShowPose(step);
    }

    private void Enter(StateMachine.State state, float mix)
    {
        if (mix > 0 && _state != null)
            KeepPose(mix);
        else
            _mixLeft = 0;
        // The walk cycle keeps its phase when an upper-body state is layered over it, and when that ends.
        var (before, phase) = (_state, _phase);
        _phase = before?.Below == state ? _phaseBelow : state.Scatter ? VisualRandom.Range(0, 1f) : 0;
        if (state.Below != null && before?.Below != state.Below)
            _phaseBelow = before == state.Below ? phase : 0;
        _state = state;
        (_isFresh, _atEnd, _saidEnd, _isChecked) = (true, false, false, false);
        _entries++;
    }

    private bool CheckTransitions()
    {
        if (_isChecked && !_atEnd)
            return false;

        _isChecked = true;
        return TryTransition(Machine!.FromAny) || TryTransition(_state!.Transitions);
    }

    private bool TryTransition(StateMachine.Transition[] transitions)
    {
        foreach (var transition in transitions)
        {
            if (transition.AtEnd && !_atEnd || transition.Target == _state && !transition.UsesTrigger || !Holds(transition))
                continue;

            foreach (var check in transition.Conditions)
            {
                if (check.IsTrigger)
                    _values[check.Parameter] = 0;
            }

            Enter(transition.Target, transition.Time);
            return true;
        }

        return false;
    }

    private bool Holds(StateMachine.Transition transition)
    {
        foreach (var check in transition.Conditions)
        {
            if (!check.Condition.Holds(_values[check.Parameter]))
                return false;
        }

        return true;
    }

    private void Advance(double step)
    {
        var state = _state!;
        if (state.Below is { } below && LengthOf(below) is > 0 and var stride)
            _phaseBelow = (_phaseBelow + step * SpeedOf(below) / stride) % 1;
        var length = LengthOf(state);
        if (length <= 0)
        {
            _atEnd = true;
            RaiseEnd(state);
            return;
        }

        var (entry, from, to) = (_entries, _phase, _phase + step * SpeedOf(state) / length);
        _atEnd = to >= 1 - Epsilon;
        while (to >= 1 - Epsilon)
        {
            _phase = 1;
            if (from < 1)
                RaiseCues(from, 1);
            if (entry == _entries)
                RaiseEnd(state);
            if (entry != _entries || !state.Loops)
                return;

            (from, to) = (-1, Math.Max(0, to - 1));
        }

        _phase = to;
        RaiseCues(from, to);
    }

    private float SpeedOf(StateMachine.State state) =>
        Math.Max(0, state.Speed * (state.SpeedParameter < 0 ? 1 : _values[state.SpeedParameter]));

    private void RaiseEnd(StateMachine.State state)
    {
        if (_saidEnd)
            return;

        _saidEnd = true;
        if (state.End.Length > 0)
            _events.Raise(state.End, "");
    }

    /// <summary>
    /// Raises the cues of the clip with the highest weight, after one phase and up to another. Stops if the clip is left meanwhile.
    /// </summary>
    private void RaiseCues(double from, double to)
    {
        if (MainClip(_state!) is not { Cues: { Count: > 0 } cues } clip)
            return;

        var entry = _entries;
        for (var i = 0; i < cues.Count && entry == _entries; i++)
        {
            var at = cues[i].At / clip.Length;
            if (at > from + Epsilon && at <= to + Epsilon)
                _events.Raise(cues[i].Name, cues[i].Text);
        }
    }
}
