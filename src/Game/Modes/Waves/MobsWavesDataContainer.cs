using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;

namespace Embermoor.Modes.Waves;

public sealed class MobsWavesDataContainer : IDefinition
{
    public required MobsWavesCommonData CommonData { get; init; }

    /// <summary>All waves in the order of play. Every five of them form a group with one level, which is higher for each group.</summary>
    public required IReadOnlyList<MobsWaveData> WavesData { get; init; }
}

[SheetPageRef("CommonData")]
public sealed class MobsWavesCommonData
{
    /// <summary>
    /// Added to the number of waves when the result screen calculates how many percent of other players the hero has beaten, so that nobody
    /// reaches 100.
    /// </summary>
    public float FormulaConst { get; init; }

    public CurrencyType LoserOfferCurrency { get; init; }
    public int LoserOfferCost { get; init; }
    public required IReadOnlyDictionary<string, int> LoserOfferReward { get; init; }

    public CurrencyType WinnerOfferCurrency { get; init; }
    public int WinnerOfferCost { get; init; }
    public required IReadOnlyDictionary<string, int> WinnerOfferReward { get; init; }
}

[SheetPageRef("MobsWave")]
public sealed class MobsWaveData
{
    /// <summary>
    /// The number of waves in a group. The last one is a checkpoint with only one kind of monster, a boss. After it, the player is paid and
    /// can stop.
    /// </summary>
    public const int GroupSize = 5;

    /// <summary>
    /// The name of an arena. The whole fight takes place in one arena, which is picked at random from those of all waves.
    /// </summary>
    public required string ArenaName { get; init; }

    /// <summary>The hero's level that unlocks the wave. Also marks the player's progress after a checkpoint.</summary>
    public int Level { get; init; }
    public int WaveNumber { get; init; }

    /// <summary>How many monsters of each kind the wave has, by the enemy's id.</summary>
    public required IReadOnlyDictionary<string, int> Mobs { get; init; }

    /// <summary>The reward for the wave: amounts by the names of <see cref="WaveRewardType"/>.</summary>
    public required IReadOnlyDictionary<string, int> Reward { get; init; }
    public float EnemiesMultiplier { get; init; }
}

/// <summary>The currencies that waves pay. Hard is gold, Soft is crystals.</summary>
public enum WaveRewardType { Hard, Soft, Souls, Amethyst }

/// <summary>An offer of the wave gate for the store. The game doesn't show it: the gate only sells for the game's own currencies.</summary>
[SheetPageRef("MobsWavesIAP")]
public sealed class MobsWavesIAP : StoreEntity
{
    public enum IapType { Loser, Winner }

    [SheetColumnName("IapType")] public IapType OfferType { get; init; }
    public IReadOnlyDictionary<string, int> Parameters { get; init; } = new Dictionary<string, int>();
}
