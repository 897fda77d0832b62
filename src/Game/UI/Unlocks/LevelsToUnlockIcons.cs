using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Unlocks;

/// <summary>The features that are announced. Their numbers are part of a key in the save.</summary>
public enum BattleWindowType { None, Shop, DailyQuest, DailyReward, Achievements, BattlePass }

/// <summary>The icon, title and unlock key of each announced feature, in the order in which features are announced.</summary>
public sealed class LevelsToUnlockIcons : Asset
{
    public List<UnlockIcon> Elements { get; set; } = [];

    /// <summary>The feature's key in <c>unlockUIButtons</c>.</summary>
    public string? Get(BattleWindowType type) => Elements.Find(element => element.Type == type)?.UnlockKey;

    public int GetLevel(BattleWindowType type) =>
        Get(type) is { } key ? GameCore.Instance.DefsManager.CommonData.UnlockUIButtons.GetLevel(key) : 0;

    public bool IsUnlocked(BattleWindowType type) => GameCore.Instance.BattleManager.Progression.Level >= GetLevel(type);
}

[Content]
public sealed class UnlockIcon
{
    public BattleWindowType Type { get; set; }
    public string UnlockKey { get; set; } = "";
    public string TitleKey { get; set; } = "";
    public VectorImage? Picture { get; set; }
}
