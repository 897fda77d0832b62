using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop.Views.Sections;

public sealed class CoinPackController : ShopSection
{
    [Content(Required = true)] private ListView _slots = null!;

    public override bool IsAvailable => Shop.CoinPackSystem.Packs.Count > 0;

    public override void Refresh() =>
        _slots.Fill([.. Shop.CoinPackSystem.Packs.Values], (CoinPackSlotView slot, CoinPackData pack) => slot.Show(pack));

    public void Buy(CoinPackSlotView slot)
    {
        if (!Shop.IsActive)
            return;

        var from = slot.Transform.Position;
        Events.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));
        Shop.TryToBuyCoinPack(slot.Data, (result, _) =>
        {
            Events.PushEvent<HideProcessingLoaderEvent>();
            if (result.IsSuccess)
                Events.PushEvent(new AddHardCurrencyAnimationEvent(from));
        });
    }
}

public sealed class CoinPackSlotView : Component
{
    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private Image _picture = null!;
    [Content(Required = true)] private SceneObject _bonusTag = null!;
    [Content(Required = true)] private Label _bonus = null!;
    [Content(Required = true)] private PriceButton _buy = null!;

    public CoinPackData Data { get; private set; } = null!;

    public void Show(CoinPackData pack)
    {
        var shop = GameCore.Instance.ShopManager;
        (Data, Object.Name) = (pack, pack.ID);
        _amount.Text = $"<sprite name=Gold_Small> {Amounts.Format(pack.CoinReward)}";
        _description.Text = Translations.Get(pack.Description);
        _picture.Picture = Content.Load<VectorImage>(pack.Icon);
        _buy.ShowPrice(pack);

        var extra = shop.GetCoinPackExtra(pack);
        _bonusTag.Active = extra > 0;
        var bonusKey = shop.IsFirstCoinPackBuy(pack) ? LocalizationKeys.Shop.FirstBuy : LocalizationKeys.Shop.InstantBuy;
        _bonus.Text = Translations.Get(bonusKey, extra);
    }

    protected override void OnCreated() => _buy.OnClick += () => GetInParents<CoinPackController>()!.Buy(this);
}
