using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Offers;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Meta.Economy;

namespace Embermoor.Battle.Logic.Run;

/// <summary>The saved state of a run. It isn't change-tracked, so every save writes it.</summary>
public sealed class BattleManagerState : IState
{
    public int BattleSeed { get; set; }
    public ProgressionState? ProgressionState { get; set; }
    public bool RewardIsAppled { get; set; }

    /// <summary>Factor on experience and crystals.</summary>
    public float ResourceRate { get; set; } = 1;

    /// <summary>The chapter in which the run began.</summary>
    public string? ChapterId { get; set; }
    public bool TriedReviveOnce { get; set; }

    /// <summary>Whether a run has begun. Only the state of a new player has false.</summary>
    public bool HasSavedSession { get; set; } = true;
    public BattleCurrencySystemState CurrencyState { get; set; } = new();
    public BattleInventoryState InventoryState { get; set; } = new();
    public PlayerState? PlayerState { get; set; }
    public AbilitySystemState AbilityState { get; set; } = new();
    public LevelUpSystemState? LevelUpState { get; set; }
    public AngelSystemState AngelState { get; set; } = new();
    public DemonSystemState DemonState { get; set; } = new();
    public LuckyWheelSystemState LuckyWheelState { get; set; } = new();
    public NpcControlSystemState NpcControllState { get; set; } = new();
    public EngineerSystemState EngineerSystemState { get; set; } = new();
}

/// <summary>The items found in the run, by their ids.</summary>
public sealed class BattleInventoryState
{
    public List<string> Equipment { get; } = [];
    public List<string> Consumables { get; } = [];
    public Dictionary<string, int> Materials { get; } = [];
    public List<string> AlchemyRecipes { get; } = [];
    public Dictionary<string, int> AlchemyMaterials { get; } = [];
}
