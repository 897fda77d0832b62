using Embermoor.Core.Startup;
using Embermoor.Meta.BattlePass;
using Embermoor.UI.Unlocks;

namespace Embermoor.Meta.Progress;

/// <summary>The features of the progress window, in the order of its tabs.</summary>
public enum TabsTypes { None, DailyRewards, DailyQuests, Achievements, BattlePass }

/// <summary>Tells from which level on the four features of the progress window are open.</summary>
public static class ProgressionFeatures
{
    public static int GetUnlockLevel(this TabsTypes feature) =>
        GameCore.Instance.DefsManager.CommonData.UnlockUIButtons.GetLevel(GetUnlockKey(feature));

    public static bool IsUnlockedByLevel(this TabsTypes feature) =>
        GameCore.Instance.BattleManager.Progression.Level >= feature.GetUnlockLevel();

    private static string GetUnlockKey(TabsTypes feature) => feature switch
    {
        TabsTypes.DailyRewards => "daily_rewards",
        TabsTypes.DailyQuests => "daily_quests",
        TabsTypes.Achievements => "achievements",
        TabsTypes.BattlePass => BattlePassManager.UnlockKey,
        _ => "",
    };
}
