using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Views;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The card of an offer pack, in the shop and in the offer's own window. Its button starts the purchase.</summary>
public sealed class OfferView : Component
{
    private const int FullPercentage = 100;

    [Content(Required = true)] private OfferViewSettings _settings = null!;
    [Content(Required = true)] private Image _background = null!;
    [Content(Required = true)] private Image _picture = null!;
    [Content(Required = true)] private Label _header = null!;
    [Content(Required = true)] private LootPanel _rewards = null!;
    [Content(Required = true)] private OfferPriceView _price = null!;

    public OfferPackData Data { get; private set; } = null!;
    public OfferViewSetting Look => _settings.GetSettingBy(Data.OfferViewColor);

    private static ShopManager Shop => GameCore.Instance.ShopManager;

    public void Show(OfferPackData pack)
    {
        (Data, Object.Name) = (pack, $"Offer_{pack.ID}");
        _background.Piece = Look.Piece;
        _picture.Picture = Content.Load<VectorImage>(pack.Icon);
        _header.Text = Translations.Get(pack.Name);
        _rewards.ShowReward(Shop.OfferPackSystem.GetReward(pack));

        // An integer division, so that the old price never promises more than the badge.
        var badge = pack.BadgeValue > 0 ? Translations.Get(LocalizationKeys.Offers.Value, pack.BadgeValue) : null;
        _price.Show(pack, pack.BadgeValue / FullPercentage, badge);
    }

    protected override void OnCreated() => _price.Buy.OnClick += () => StorePurchase.Run(answer => Shop.TryToBuyOfferPack(Data, answer));
}
