using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.UI.Kit.Buttons;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Alchemy;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>A card in the pop-up that sells cauldrons: one type, with its speed, number of uses and price.</summary>
public sealed class AlchemyStationVariantView : Component
{
    [Content(Required = true)] private AlchemyStationIconsTable _icons = null!;
    [Content(Required = true)] private Label _nameText = null!;
    [Content(Required = true)] private Image _picture = null!;
    [Content(Required = true)] private Label _note = null!;
    [Content(Required = true)] private PriceButton _chooseButton = null!;

    public event Action<AlchemyStationType>? OnChosen;

    public AlchemyStationType Type { get; set; }

    public void Set(AlchemyStationsData data)
    {
        if (_icons.GetByType(Type) is { } look)
            (Get<Image>()!.Piece, _picture.Picture) = (look.Piece, look.StationSprite);

        _nameText.Text = Translations.Get(Keys.Station(Type));
        _note.Text = $"{Translations.Get(Keys.TimeBoost, data.TimeBoost * -100)}\n{Translations.Get(Keys.Uses, data.UsesCount)}";
        _chooseButton.SetPrice(CurrencyType.Hard, data.Cost);
    }

    protected override void OnCreated() => _chooseButton.OnClick += () => OnChosen?.Invoke(Type);
}
