using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Views;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The shop's carousel of the offers that are on sale.</summary>
public sealed class OfferPackController : ShopSection
{
    [Content(Required = true)] private ListView _cards = null!;
    [Content(Required = true)] private StablePositionScrollView _carousel = null!;
    [Content(Required = true)] private SceneObject _pager = null!;
    [Content(Required = true)] private Button _previous = null!;
    [Content(Required = true)] private Button _next = null!;
    [Content(Required = true)] private Label _page = null!;

    public override bool IsAvailable => Shop.OfferPackSystem.Packs.Values.Any(IsOnSale);

    public override void Refresh()
    {
        var selected = _carousel.Select;
        _cards.Fill([.. Shop.OfferPackSystem.Packs.Values.Where(IsOnSale)], (OfferView card, OfferPackData pack) => card.Show(pack));
        _carousel.UpdateViews();
        _carousel.SelectChild(selected);
    }

    protected override void OnCreated()
    {
        _previous.OnClick += () => _carousel.SelectNextChild(-1);
        _next.OnClick += () => _carousel.SelectNextChild(1);
        _carousel.ChangeSelectItem += UpdatePager;
        _carousel.BeginDrag += () => _previous.Object.Active = _next.Object.Active = false;
        Events.SubscribeTo<OfferTimeIsOverEvent>(_ => Invalidate());
        Events.SubscribeTo<OfferBoughtEvent>(_ => Invalidate());
    }

    private static bool IsOnSale(OfferPackData pack) =>
        GameCore.Instance.OfferManager.CanShowOfferInShop(pack.ID) && !GameCore.Instance.OfferManager.IsSoldOut(pack.ID);

    private void UpdatePager()
    {
        var (page, pages) = (_carousel.Select + 1, _carousel.ChildCount);
        (_pager.Active, _previous.Object.Active, _next.Object.Active) = (pages > 1, page > 1, page < pages);
        _page.Text = $"{page} / {pages}";
    }
}
