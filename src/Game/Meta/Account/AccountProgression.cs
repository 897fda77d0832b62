using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Account;

[SheetPageRef("Account_Progression")]
public sealed class AccountProgressionData : Entity
{
    /// <summary>The total experience at which this level is reached.</summary>
    public long Experience { get; init; }

    [JsonProperty("hard_currency_reward")]
    public int HardCurrencyReward { get; init; }
}

/// <summary>The account's level curve. Only the experience is saved; the level follows from it.</summary>
public sealed class AccountProgression
{
    public const int MinLevel = 1;

    private readonly IReadOnlyList<AccountProgressionData> _levels;
    private readonly AccountProgressionState _state;

    public AccountProgression(IReadOnlyList<AccountProgressionData> data, AccountProgressionState state)
    {
        _levels = data ?? throw new ArgumentNullException(nameof(data), "data can't be null.");
        _state = state;
        Level = FindLevelForExp(state.Experience, MinLevel);
    }

    public event Action<float>? OnExperienceChanged;

    /// <summary>Raised with the new level, once for each level gained, before <see cref="Experience"/> changes.</summary>
    public event Action<int>? OnLevelUp;

    public int Level { get; private set; }
    public float Experience => _state.Experience;
    public int MaxLevel => _levels.Count;
    public float MaxExperience => GetExperienceForLevel(MaxLevel);
    public float CurrentLevelExperience => GetExperienceForLevel(Level);
    public float NextLevelExperience => GetExperienceForLevel(Level + 1);

    public float ExperienceToNextLevelNormalized =>
        NextLevelExperience - CurrentLevelExperience is > 0 and var span ? (Experience - CurrentLevelExperience) / span : 1;

    public static int GetIndexForLevel(int level) => level - MinLevel;

    public float GetExperienceForLevel(int level) => RowOf(level)?.Experience ?? 0;

    public int GetHardCurrencyRewardForLevel(int level) => RowOf(level)?.HardCurrencyReward ?? 0;

    /// <summary>Finds the level for a total experience. The result is never below <paramref name="currentLevel"/>.</summary>
    public int FindLevelForExp(float experience, int currentLevel)
    {
        var level = Math.Max(currentLevel, MinLevel);
        while (level < MaxLevel && experience >= GetExperienceForLevel(level + 1))
            level++;

        return level;
    }

    public void AddExperience(float amount)
    {
        if (Level >= MaxLevel || amount <= 0)
            return;

        var experience = Math.Min(Experience + amount, MaxExperience);
        for (var reached = FindLevelForExp(experience, Level); Level < reached;)
        {
            Level++;
            OnLevelUp?.Invoke(Level);
        }

        _state.Experience = experience;
        OnExperienceChanged?.Invoke(experience);
    }

    private AccountProgressionData? RowOf(int level) =>
        _levels.Count == 0 ? null : _levels[GetIndexForLevel(Math.Clamp(level, MinLevel, MaxLevel))];
}
