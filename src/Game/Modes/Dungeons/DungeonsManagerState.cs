using System.Diagnostics.CodeAnalysis;

namespace Embermoor.Modes.Dungeons;

public sealed class DungeonsManagerState : TrackingState
{
    /// <summary>The id of the dungeon that the hero is in. Empty while he is in none.</summary>
    public string CurrentDungeonId { get; set; } = "";
    public List<DungeonState> DungeonsStates { get; init; } = [];

    /// <summary>Finds the saved record of a dungeon. If there is none yet, it is added, but this call still returns false.</summary>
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

    /// <summary>
    /// When the hero last entered the dungeon, in milliseconds since 1970. The cooldown counts from this time, so skipping a part of it
    /// moves the time back.
    /// </summary>
    public long LastActivationTime { get; set; }

    /// <summary>Multiplier for the health and damage of the monsters.</summary>
    public float Multiplier { get; set; } = 1;
    public int CompletingCount { get; set; }

    /// <summary>Whether the enter window has shown the current difficulty. False after each victory, which raises the difficulty.</summary>
    public bool ShowedTeaserNextDifficulty { get; set; } = true;
    public bool EverPassed { get; set; }
}
