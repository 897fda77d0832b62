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

    protected override void Refresh() => _levelsOffer.Active = GameCore.Instance.BattlePassManager.IsLevelsOfferAvailable;

    private void OnPurchaseProcessed(BattlePassPurchaseProcessedEvent e)
    {
        if (e.Successful)
            HideRequest();
    }
}
