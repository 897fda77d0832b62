using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Festivals.MiniGames;

public sealed record FestivalMiniGamesWindowData(CompleteFestivalPinataMiniGameEvent Fight) : IWindowData
{
    public string WindowName => "FestivalMiniGamesWindow";
    public WindowType Type => WindowType.PinataResult;
    public WindowPriority Priority => WindowPriority.Adventure;
}

/// <summary>Shows the result of the fight with the pinata. When the window closes, a living hero returns to the hub.</summary>
public sealed class FestivalMiniGamesWindow : FramedWindow<FestivalMiniGamesWindowData>
{
    [Content] private List<SceneObject> _successParts = [];
    [Content] private List<SceneObject> _failParts = [];
    [Content(Required = true)] private ItemSlot _reward = null!;

    /// <summary>Copied from the window's data, which are gone by the time the window closes.</summary>
    private bool _isPlayerAlive;

    protected override void PrepareForShowing()
    {
        base.PrepareForShowing();
        _isPlayerAlive = WindowData!.Fight.IsPlayerAlive;
    }

    protected override void Refresh()
    {
        _successParts.ForEach(part => part.Active = WindowData!.Fight.Result);
        _failParts.ForEach(part => part.Active = !WindowData!.Fight.Result);
        var stars = ItemEntry.Of(CurrencyType.FestivalCurrency, GameCore.Instance.FestivalMiniGamesManager.GetPinataMiniGameReward());
        _reward.Set(stars with { Icon = Content.Load<VectorImage>(GameCore.Instance.FestivalManager.GetCurrencyIconKey()) ?? stars.Icon });
    }

    protected override void PrepareForHiding()
    {
        if (_isPlayerAlive)
            GameCore.Instance.EventManager.PushEvent<ReturnToBaseAfterPinataEvent>();

        base.PrepareForHiding();
    }
}
