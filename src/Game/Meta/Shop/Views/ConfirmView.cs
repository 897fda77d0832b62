using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Meta.Shop.Views.Sections;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Meta.Shop.Views;

/// <summary>Asks before gold is spent on crystals.</summary>
public sealed class ConfirmView : ShopInfoViewBase
{
    [Content(Required = true)] private Image _picture = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private PriceButton _buy = null!;

    private CrystalPackData _pack = null!;
    private Action<CrystalPackData>? _actionBuy;

    public void Show(CrystalPackData pack, Action<CrystalPackData> actionBuy)
    {
        (_pack, _actionBuy) = (pack, actionBuy);
        ShowRequest();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _buy.OnClick += () =>
        {
            HideRequest();
            _actionBuy?.Invoke(_pack);
        };
    }

    protected override void Refresh()
    {
        var amount = CrystalPackSlotView.GetConvertedRewardString(GameCore.Instance.ShopManager.GetCrystalPackReward(_pack).SoftCurrency);
        _description.Text = $"{Translate(LocalizationKeys.Shop.Take)}  <sprite name=Crystal_Small> {amount}";
        _picture.Picture = Content.Load<VectorImage>(_pack.IconConfirm);
        _buy.SetPrice(CurrencyType.Hard, _pack.HardPrice);
    }
}
