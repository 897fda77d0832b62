using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Festivals.MiniGames;

/// <summary>Opens and closes the windows before and after the pinata.</summary>
public sealed class FestivalMiniGamesWindowFactory : Component
{
    private EventManager _events = null!;

    protected override void OnCreated()
    {
        _events = GameCore.Instance.EventManager;
        _events.SubscribeTo<ShowFestivalMiniGamesPanelEvent>(ShowPanel);
        _events.SubscribeTo<HideFestivalMiniGamesPanelEvent>(HidePanel);
        _events.SubscribeTo<CompleteFestivalPinataMiniGameEvent>(ShowResult);
    }

    private void ShowPanel(ShowFestivalMiniGamesPanelEvent e) =>
        _events.PushEvent(new BattleShowWindowEvent(new FestivalMiniGamesInfoWindowData(e.PinataMiniGameStartAction)));

    private void HidePanel(HideFestivalMiniGamesPanelEvent e) => Scenes.Find<FestivalMiniGamesInfoWindow>()?.HideRequest();

    private void ShowResult(CompleteFestivalPinataMiniGameEvent e) =>
        _events.PushEvent(new BattleShowWindowEvent(new FestivalMiniGamesWindowData(e)));
}
