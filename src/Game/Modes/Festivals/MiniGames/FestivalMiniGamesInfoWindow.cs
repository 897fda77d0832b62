using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.RecurringEvents.Views;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Windows;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Embermoor.Modes.Festivals.MiniGames;

public sealed record FestivalMiniGamesInfoWindowData(Action StartPinata) : IWindowData
{
    public string WindowName => "FestivalMiniGamesInfoWindow";
    public WindowType Type => WindowType.FestivalMiniGames;
    public WindowPriority Priority => WindowPriority.Adventure;
}

/// <summary>Shows today's progress in both mini-games, with a button that starts the fight with the pinata.</summary>
public sealed class FestivalMiniGamesInfoWindow : FramedWindow<FestivalMiniGamesInfoWindowData>
{
    [Content(Required = true)] private EventCountdown _festivalTimer = null!;
    [Content(Required = true)] private Label _pinataProgress = null!;
    [Content(Required = true)] private Label _hideAndSeekProgress = null!;
    [Content(Required = true)] private PriceButton _enterButton = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        RefreshOn<FestivalNewDayStartedEvent>();
        _festivalTimer.Finished += Refresh;
        _enterButton.OnClick += Enter;
    }

    protected override void Refresh()
    {
        var hideAndSeek = FestivalMiniGameController.Instance.HideAndSeekMediator;
        _enterButton.Available = GameCore.Instance.FestivalMiniGamesManager.IsMiniGameEnterAvailable(MiniGameType.Pinata);
        _pinataProgress.Text = _enterButton.Available ? "0/1" : "1/1";
        _hideAndSeekProgress.Text = $"{hideAndSeek.CurrentStageIndex}/{hideAndSeek.StagesCount}";
        _festivalTimer.Show(GameCore.Instance.FestivalManager.GetMiniGamesRemainingTime);
    }

    protected override void OnCloseRequested() => GameCore.Instance.EventManager.PushEvent<HideFestivalMiniGamesPanelEvent>();

    private void Enter()
    {
        var start = WindowData!.StartPinata;
        OnCloseRequested();
        start();
    }
}
