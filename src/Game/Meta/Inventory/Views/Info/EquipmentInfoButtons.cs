using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>
/// The buttons of a piece's details: equip, upgrade, and upgrade with an advert that pays the missing crystals. The last two share one
/// place.
/// </summary>
public sealed class EquipmentInfoButtons : Component
{
    public enum TypeButton { Ads, Upgrade }

    [Content(Required = true)] private PriceButton _equipButton = null!;
    [Content(Required = true)] private PriceButton _upgradeButton = null!;
    [Content(Required = true)] private PriceButton _adsButton = null!;
    [Content(Required = true)] private Label _countAds = null!;

    public PriceButton EquipButton => _equipButton;
    public PriceButton UpgradeButton => _upgradeButton;
    public PriceButton AdsButton => _adsButton;

    public void ActivateType(TypeButton type) =>
        (_adsButton.Object.Active, _upgradeButton.Object.Active) = (type == TypeButton.Ads, type == TypeButton.Upgrade);

    public void SetEquipButton(bool interactable, string text) => (_equipButton.Available, _equipButton.Text) = (interactable, text);

    public void SetUpgradeButton(bool interactable, long price)
    {
        _upgradeButton.SetPrice(CurrencyType.Soft, price);
        _upgradeButton.Available = interactable;
    }

    public void SetAdsButton(long missingCrystals, string remainingAds)
    {
        _adsButton.SetPrice(Amounts.Format(missingCrystals), CurrencyType.Soft.GetIconCurrency());
        _countAds.Text = remainingAds;
    }
}
