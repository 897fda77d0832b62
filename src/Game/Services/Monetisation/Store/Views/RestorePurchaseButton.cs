using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Services.Monetisation.Store.Views;

/// <summary>Restores the player's permanent purchases, and shows whether that worked.</summary>
public sealed class RestorePurchaseButton : Component
{
    [Content(Required = true)] private Button _button = null!;
    [Content] private string _titleLocalizationKey = LocalizationKeys.Store.RestoreTitle;
    [Content] private string _descriptionLocalizationKey = LocalizationKeys.Store.Restored;

    protected override void OnCreated() => _button.OnClick += () => GameCore.Instance.ShopManager.RestorePurchase(Tell);

    private void Tell(bool succeeded) => GameCore.Instance.EventManager.PushEvent(
        new TextPopupEvent(_titleLocalizationKey, succeeded ? _descriptionLocalizationKey : LocalizationKeys.Store.RestoreFailed));
}
