using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Services.Monetisation.Store.Views;

/// <summary>Blocks the interface and shows that the game waits, while a purchase or a restore is under way.</summary>
public sealed class IAPController : Component
{
    [Content(Required = true)] private UIBlocker _uiBlocker = null!;
    [Content(Required = true)] private WaitingLoadingOverlay _overlay = null!;

    private IAPManager _iapManager = null!;

    protected override void OnCreated()
    {
        _iapManager = GameCore.Instance.IapManager;
        _iapManager.OnPurchaseStarted += WaitOn;
        _iapManager.RestorePurchaseStarted += WaitOn;
        _iapManager.OnPurchaseSucceed += WaitOff;
        _iapManager.OnPurchasingFailed += WaitOff;
        _iapManager.RestorePurchaseCompleted += WaitOff;
    }

    protected override void OnDestroyed()
    {
        _iapManager.OnPurchaseStarted -= WaitOn;
        _iapManager.RestorePurchaseStarted -= WaitOn;
        _iapManager.OnPurchaseSucceed -= WaitOff;
        _iapManager.OnPurchasingFailed -= WaitOff;
        _iapManager.RestorePurchaseCompleted -= WaitOff;
    }

    private void WaitOn()
    {
        _uiBlocker.Block(this);
        _overlay.Show();
    }

    private void WaitOff(string productId) => WaitOff();

    private void WaitOff()
    {
        _uiBlocker.Unblock(this);
        _overlay.Hide();
    }
}
