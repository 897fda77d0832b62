using System.Diagnostics.CodeAnalysis;

namespace Embermoor.Modes.Dungeons;

public sealed class DungeonsManagerState : TrackingState
{
    /// <summary>Empty while the hero is not in a dungeon.</summary>
    public string CurrentDungeonId { get; set; } = "";
    public List<DungeonState> DungeonsStates { get; init; } = [];

    /// <summary>The first look-up of a dungeon adds its record, and still answers false.</summary>
    public bool TryGetDungeonState(string id, [NotNullWhen(true)] out DungeonState? state)
    {
        foreach (var known in DungeonsStates)
        {
            if (known.Id != id)
                continue;

            state = known;
            return true;
        }

        AddDungeonState(id);
        state = null;
        return false;
    }

    public void AddDungeonState(string id) => DungeonsStates.Add(new DungeonState(id));
}

public sealed class DungeonState(string id)
{
    public string Id => id;

    /// <summary>The start of the last run in milliseconds, moved back by skips.</summary>
    public long LastActivationTime { get; set; }

    /// <summary>Multiplier for the health and damage of the monsters.</summary>
    public float Multiplier { get; set; } = 1;
    public int CompletingCount { get; set; }

    /// <summary>False from a completion until the enter window has shown the next difficulty.</summary>
    public bool ShowedTeaserNextDifficulty { get; set; } = true;
    public bool EverPassed { get; set; }
}
