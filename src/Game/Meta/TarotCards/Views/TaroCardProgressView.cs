using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.TarotCards.Views;

/// <summary>
/// A bar with the copies that the player has of a card. It is green if they are enough for an upgrade, and gold at the highest tier.
/// </summary>
public sealed class TaroCardProgressView : Component
{
    [Content(Required = true)] private ProgressBarView _bar = null!;
    [Content(Required = true)] private Image _fill = null!;
    [Content(Required = true)] private Label _progressText = null!;

    public void Set(TaroCard card)
    {
        _fill.Piece = card.IsMaxed ? "Bar.Gold" : card.HasEnoughCopies ? "Bar.Health" : "Bar.Experience";
        if (!card.IsMaxed)
        {
            _bar.Set(card.Copies, card.CopiesNeeded);
            return;
        }

        _bar.Set(1, 1);
        _progressText.Text = Translations.Get(LocalizationKeys.Kit.Maxed);
    }
}
