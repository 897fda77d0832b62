using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.TarotCards.Views;

/// <summary>Explains the cards, a page for each of a few examples.</summary>
public sealed class TaroCardsLegendView : FramedPopUp
{
    [Content(Required = true)] private StablePositionScrollView _stableScrollView = null!;
    [Content(Required = true)] private ListView _pages = null!;
    [Content(Required = true)] private Button _btnPrevious = null!;
    [Content(Required = true)] private Button _btnNext = null!;
    [Content(Required = true)] private List<string> _taroLegendCardsIds = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        _btnPrevious.OnClick += () => _stableScrollView.SelectNextChild(-1);
        _btnNext.OnClick += () => _stableScrollView.SelectNextChild(1);
        _stableScrollView.ChangeSelectItem += ShowArrows;
    }

    protected override void Refresh()
    {
        var cards = TaroCard.ListOf(GameCore.Instance.TaroCardsManager.GetCardsDataByIds(_taroLegendCardsIds));
        _pages.Fill(cards, (TaroCardsLegendPage page, TaroCard card) => page.Set(cards.IndexOf(card) + 1, card));
        _stableScrollView.UpdateViews();
    }

    private void ShowArrows()
    {
        _btnPrevious.Object.Active = _stableScrollView.Select > 0;
        _btnNext.Object.Active = _stableScrollView.Select < _stableScrollView.ChildCount - 1;
    }
}

public sealed class TaroCardsLegendPage : Component
{
    [Content(Required = true)] private TaroCardView _cardView = null!;
    [Content(Required = true)] private TaroCardBuffsView _buffs = null!;
    [Content(Required = true)] private Label _title = null!;
    [Content(Required = true)] private Label _text = null!;

    public void Set(int number, TaroCard card)
    {
        _cardView.Set(card);
        _buffs.Set(card.Data, card.Data);
        _title.Text = Translations.Get(LocalizationKeys.Tarot.LegendTitle(number));
        _text.Text = Translations.Get(LocalizationKeys.Tarot.LegendText(number));
    }
}
