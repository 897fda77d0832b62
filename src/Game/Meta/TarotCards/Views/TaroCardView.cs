using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.TarotCards.Views;

/// <summary>The picture of a card, in the frame of its tier.</summary>
public sealed class TaroCardView : Component
{
    [Content(Required = true)] private Image _effectIcon = null!;
    [Content(Required = true)] private Image _frameIcon = null!;
    [Content(Required = true)] private Label _nameLabel = null!;
    [Content(Required = true)] private TaroCardProgressView _progress = null!;

    public void Set(TaroCard card)
    {
        _effectIcon.Picture = card.Data.GetIconItem();
        _frameIcon.Piece = $"Tarot.{card.Data.Rarity}";
        _nameLabel.Text = Translations.Get(card.Data.Name);
        _progress.Set(card);
    }
}
