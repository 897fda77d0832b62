using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.BattlePass.Views;
using Embermoor.Meta.DailyQuests.Views;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Unlocks;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Progress;

public sealed record ProgressionFeaturesUnitedWindowData(TabsTypes TabsTypes) : IWindowData
{
    public ProgressionFeaturesUnitedWindowData() : this(TabsTypes.None) { }

    public string WindowName => "ProgressionFeaturesUnitedWindow";
    public WindowType Type => WindowType.CombinedFeatures;
}

public sealed class ProgressionFeaturesButton : OpenBattleWindowButton<ProgressionFeaturesUnitedWindowData>, IFeatureOpener
{
    public void Open(BattleWindowType feature) => ShowWindow(new ProgressionFeaturesUnitedWindowData(feature switch
    {
        BattleWindowType.DailyReward => TabsTypes.DailyRewards,
        BattleWindowType.DailyQuest => TabsTypes.DailyQuests,
        BattleWindowType.Achievements => TabsTypes.Achievements,
        _ => TabsTypes.BattlePass,
    }));
}

/// <summary>Login rewards, daily quests, achievements and the battle pass, a tab for each.</summary>
public sealed class ProgressionFeaturesUnitedWindow : FramedWindow<ProgressionFeaturesUnitedWindowData>
{
    [Content(Required = true)] private TabBar _tabs = null!;
    [Content(Required = true)] private DailyQuestsViewController _questsView = null!;
    [Content(Required = true)] private BattlePassView _battlePassView = null!;

    public TabsTypes ActiveTab => (TabsTypes)(_tabs.SelectedIndex + 1);

    protected override void OnCreated()
    {
        base.OnCreated();
        RefreshOn<BattlePassStartedEvent>();
        RefreshOn<BattlePassFinishedEvent>();
        _questsView.UnlockBattlePassRequest += _battlePassView.ShowOfferView;
        _battlePassView.OnOpenQuestsClick += () => Open(TabsTypes.DailyQuests);
        _battlePassView.OnBattlePassFinish += () => Open(TabsTypes.DailyQuests);
    }

    protected override void ProcessShow()
    {
        base.ProcessShow();
        var feature = WindowData?.TabsTypes is { } asked and not TabsTypes.None ? asked : TabsTypes.BattlePass;
        Open(IsOpen(feature) ? feature : TabsTypes.DailyRewards);
    }

    protected override void Refresh()
    {
        foreach (var (index, tab) in _tabs.Tabs.Index())
        {
            var feature = (TabsTypes)(index + 1);
            if (IsOpen(feature))
                tab.Unlock();
            else
                tab.SetLocked(feature.IsUnlockedByLevel() ? null : feature.GetUnlockLevel());
        }
    }

    private static bool IsOpen(TabsTypes feature) =>
        feature.IsUnlockedByLevel() && (feature != TabsTypes.BattlePass || GameCore.Instance.BattlePassManager.IsActive);

    private void Open(TabsTypes feature) => _tabs.Select((int)feature - 1);
}
