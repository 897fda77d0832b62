using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Modes.Waves.Views;

/// <summary>
/// Shown when the player leaves the waves. Lists the rewards of the fight, and offers them once more for watching an advert.
/// </summary>
public sealed class MobsWaveRewardView : MobsWaveScreenView
{
    [Content(Required = true)] private MobsWaveReward _reward = null!;
    [Content(Required = true)] private PriceButton _adsButton = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _adsButton.OnClick += () => DoubleRewardForAdvert(Leave);
        Own(ConsumableChanges.Subscribe(WindowFrame.Invalidate));
    }

    protected override void Refresh() => _reward.SetupReward(Waves.CollectedReward);
    protected override void OnCloseRequested() => Leave(isAdvertWatched: false);

    private static void Leave(bool isAdvertWatched)
    {
        EventManager.PushEvent(new MobsWaveWinWindowClosedEvent("exit", isAdvertWatched));
        MobsWaveController.Instance.ExitBattleOnModeQuit();
        Window.HideWindows();
    }
}
