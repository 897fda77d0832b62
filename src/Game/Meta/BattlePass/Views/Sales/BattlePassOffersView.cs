using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.BattlePass.Views.Sales;

/// <summary>Sells the premium pass, alone or with levels. It stays open when a purchase fails.</summary>
public sealed class BattlePassOffersView : FramedPopUp
{
    [Content(Required = true)] private SceneObject _levelsOffer = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<BattlePassPurchaseProcessedEvent>(OnPurchaseProcessed);
    }

    protected override void Refresh()
    {
        var progress = GameCore.Instance.BattlePassManager.Processor;
        _levelsOffer.Active = progress.ActiveSeason is { LevelUpData: [_, var fewest, ..] } season
            && season.LevelsCount + season.AdditionalLevelsCount - progress.SeasonLevel - progress.SeasonAdditionalLevel >= fewest.Level;
    }

    private void OnPurchaseProcessed(BattlePassPurchaseProcessedEvent e)
    {
        if (e.Successful)
            HideRequest();
    }
}
