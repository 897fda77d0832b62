using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.Run;

/// <summary>The total experience that each level of a run takes, beginning with level 1.</summary>
public sealed class ProgressionData : IDefinition
{
    public required IReadOnlyList<float> Steps { get; init => field = [.. value.Order()]; }
}

public sealed class ProgressionState(int level)
{
    [JsonProperty("experience")]
    public float Experience { get; set; }

    [JsonProperty("level")]
    public int Level { get; set; } = level;
}

/// <summary>The hero's experience and level in one run. Both only rise.</summary>
public sealed class Progression
{
    public const int MinLevel = 1;

    private readonly IReadOnlyList<float> _steps;
    private readonly EventManager _events;

    /// <param name="state">Changed in place, and saved with the run.</param>
    public Progression(ProgressionData data, ProgressionState state, EventManager events)
    {
        (_steps, State, _events) = (data.Steps, state, events);

        // An update of the game may have taken levels away.
        state.Level = Math.Clamp(state.Level, MinLevel, MaxLevel);
    }

    public event Action<float>? OnExperienceChanged;

    /// <summary>Raised once, with the new level, however many levels were gained.</summary>
    public event Action<int>? OnLevelUp;

    public ProgressionState State { get; }
    public int MaxLevel => _steps.Count;
    public float MaxExperience => _steps[^1];
    public float CurrentLevelExperience => GetExperienceForLevel(Level);
    public float NextLevelExperience => GetExperienceForLevel(Level + 1);

    public float Experience
    {
        get => State.Experience;
        set
        {
            if (value == State.Experience)
                return;

            State.Experience = value;
            OnExperienceChanged?.Invoke(value);
        }
    }

    /// <summary>The hero's level. Assigning a lower one than he has is ignored.</summary>
    public int Level
    {
        get => State.Level;
        set
        {
            var old = State.Level;
            if (value <= old)
                return;

            State.Level = value;
            OnLevelUp?.Invoke(value);
            _events.PushEvent(new LevelChangedEvent(old, State.Level));
        }
    }

    public static int GetIndexForLevel(int level) => level - 1;

    /// <summary>The total experience at which a level is reached.</summary>
    public float GetExperienceForLevel(int requiredLevel) => _steps[GetIndexForLevel(Math.Clamp(requiredLevel, MinLevel, MaxLevel))];

    public void AddExperience(float exp)
    {
        if (Level >= MaxLevel)
            return;

        var total = Experience + exp;
        var level = FindLevelForExp(total);
        Experience = level == MaxLevel ? MaxExperience : total;
        Level = level;
    }

    private int FindLevelForExp(float exp)
    {
        var level = Level;
        while (level < MaxLevel && exp >= GetExperienceForLevel(level + 1))
            level++;

        return level;
    }
}
