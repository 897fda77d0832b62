namespace Harness.Monkey;

/// <summary>What the monkey did and found.</summary>
public sealed class MonkeyReport
{
    private const int RememberedActions = 12;

    private readonly Queue<string> _lastActions = [];
    private readonly OrderedDictionary<string, string> _faults = [];

    /// <summary>Each different fault once, with the actions that led to it.</summary>
    public IEnumerable<string> Faults => _faults.Select(fault => $"{fault.Key}\n{fault.Value}");

    public HashSet<Type> WindowsSeen { get; } = [];
    public int Actions { get; private set; }
    public int Errors { get; internal set; }
    public int Stuck { get; internal set; }
    public int Kills { get; internal set; }
    public int Payments { get; internal set; }

    /// <summary>The kills after which doubled goods would have been noticed.</summary>
    public int KillsCompared { get; internal set; }

    /// <summary>Hears of every action, to follow a run.</summary>
    public Action<string>? OnAction { get; init; }

    internal void Note(string action)
    {
        Actions++;
        OnAction?.Invoke(action);
        _lastActions.Enqueue(action);
        if (_lastActions.Count > RememberedActions)
            _lastActions.Dequeue();
    }

    internal void AddFault(string fault) => _faults.TryAdd(fault, string.Join('\n', _lastActions.Select(action => "    " + action)));
}
