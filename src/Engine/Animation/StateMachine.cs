namespace Embermoor.Engine;

/// <summary>The states and transitions of an <see cref="Animator"/>.</summary>
public sealed partial class StateMachine : Asset
{
    internal const int MaxBlends = 16;

    private readonly HashSet<string> _missing = [];
    private Dictionary<string, int>? _numbers;

    /// <summary>Parameters, whole numbers too, with a start value if it isn't 0: <c>move_speed, attack_speed=1</c>.</summary>
    public List<string> Numbers { get; set; } = [];

    /// <summary>Boolean parameters: <c>is_dead, can_shoot=1</c>.</summary>
    public List<string> Flags { get; set; } = [];

    /// <summary>Parameters that wait until a transition uses them.</summary>
    public List<string> Triggers { get; set; } = [];

    /// <summary>The first one is the initial state.</summary>
    public List<State> States { get; set; } = [];

    /// <summary>The first whose conditions hold is taken.</summary>
    public List<Transition> Transitions { get; set; } = [];

    /// <summary>Clip overrides, for a machine that builds on another.</summary>
    public List<Swap> Swaps { get; set; } = [];

    /// <summary>Names of all parts that any clip moves.</summary>
    internal string[] Parts { get; private set; } = [];

    /// <summary>The indices of the parts that clips show, hide or fade.</summary>
    internal int[] SwitchedParts { get; private set; } = [];
    internal Transition[] FromAny { get; private set; } = [];
    internal float[] StartValues { get; private set; } = [];

    /// <summary>All clips, each once.</summary>
    public IReadOnlyList<Clip> Clips { get; private set; } = [];

    protected internal override void OnLoaded() => Prepare();

    /// <summary>Call after building a machine in code.</summary>
    public StateMachine Prepare()
    {
        if (States.Count == 0)
            throw new FormatException("a state at least");

        ReadParameters();
        States.ForEach(Prepare);
        ListParts();
        Transitions.ForEach(Prepare);
        FromAny = [.. Transitions.Where(t => t.From.Count == 0)];
        foreach (var state in States)
            state.Transitions = [.. Transitions.Where(t => t.From.Contains(state.Name))];
        return this;
    }

    private void Prepare(State state)
    {
        state.Below = state.Over.Length == 0 ? null : Named(state.Over);
        state.SpeedParameter = state.SpeedBy.Length == 0 ? -1 : Number(state.SpeedBy);
        state.ByParameters = state.By.ConvertAll(Number).ToArray();
        if (state.Clip != null)
            state.Blends = [new Blend { Clip = state.Clip }];
        foreach (var blend in state.Blends)
            blend.Clip = Swaps.FindLast(swap => swap.Clip == blend.Clip)?.With ?? blend.Clip;
        if (state.Blends.Count > 1 && state.ByParameters.Length is not (1 or 2))
            throw new FormatException($"one or two parameters to blend by in the state {state.Name}");

        if (state.Blends.Count > MaxBlends)
            throw new FormatException($"at most {MaxBlends} clips in the state {state.Name}");
    }

    private void Prepare(Transition transition)
    {
        transition.From.ForEach(name => Named(name));
        transition.Target = Named(transition.To);
        transition.Conditions = [.. transition.When.Select(c => new Check(Number(c.Parameter), Triggers.Contains(c.Parameter), c))];
    }

    private void ListParts()
    {
        Clips = [.. States.SelectMany(s => s.Blends).Select(b => b.Clip).OfType<Clip>().Distinct()];
        Parts = [.. Clips.SelectMany(c => c.Tracks.Parts).Distinct()];
        foreach (var blend in States.SelectMany(s => s.Blends))
            blend.Places = Array.ConvertAll(blend.Clip?.Tracks.Parts ?? [], part => Array.IndexOf(Parts, part));
        SwitchedParts = [.. Clips.SelectMany(c => c.Tracks.Switches).Select(m => Array.IndexOf(Parts, m.Part)).Distinct()];
    }

    /// <summary>-1 and a warning, once, when there is no parameter of that name.</summary>
    internal int Find(string parameter)
    {
        if (_numbers!.TryGetValue(parameter, out var number))
            return number;

        if (_missing.Add(parameter))
            Log.Warning($"The state machine {Name} has no parameter \"{parameter}\".");
        return -1;
    }

    internal bool HasParameter(string parameter) => _numbers!.ContainsKey(parameter);
    internal IEnumerable<string> ParameterNames => _numbers!.Keys;
    internal State? FindState(string name) => States.Find(s => s.Name == name);

    private void ReadParameters()
    {
        _numbers = [];
        var values = new List<float>();
        foreach (var text in Numbers.Concat(Flags).Concat(Triggers))
        {
            var parts = text.Split('=', StringSplitOptions.TrimEntries);
            if (!_numbers.TryAdd(parts[0], values.Count))
                throw new FormatException($"one parameter \"{parts[0]}\", but there are two");

            if (!ContentValues.TryReadNumbers(parts[1..], out var start))
                throw new FormatException($"a number to start with, not \"{text}\"");

            values.Add(start.Length == 0 ? 0 : start[0]);
        }

        StartValues = [.. values];
    }

    private int Number(string parameter) => _numbers!.TryGetValue(parameter, out var number) ? number
        : throw new FormatException($"one of the parameters {string.Join(", ", _numbers!.Keys)}, not \"{parameter}\"");

    private State Named(string name) => FindState(name)
        ?? throw new FormatException($"one of the states {string.Join(", ", States.Select(s => s.Name))}, not \"{name}\"");
}
