using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>A row with the bonus of one hero level. It is dark until the hero has reached that level.</summary>
public sealed class UpgradeCharacteristicsViewController : Component
{
    [Content(Required = true)] private Image _tile = null!;
    [Content(Required = true)] private Image _step = null!;
    [Content(Required = true)] private Label _level = null!;
    [Content(Required = true)] private Label _contentLabel = null!;
    [Content(Required = true)] private SceneObject _allHeroesLabel = null!;
    [Content(Required = true)] private SceneObject _blockedContent = null!;
    [Content(Required = true)] private SceneObject _receivedContent = null!;

    public void Set(HeroProgressData effect, IHeroState hero)
    {
        var isReceived = hero.Level >= effect.Level;
        (_tile.Piece, _step.Piece) = isReceived ? ("Tile", "Step.Reached") : ("Tile.Spent", "Step");
        (_receivedContent.Active, _blockedContent.Active) = (isReceived, !isReceived);
        _allHeroesLabel.Active = effect.EffectTarget == ProgressEffectTarget.AllHeroes;
        _level.Text = $"{effect.Level}";

        var isPercent = effect.FormatValueKind == StatValueKind.PercentMultiplier;
        var amount = (isPercent ? effect.Value * 100 : effect.Value).ToString(isPercent ? "0.##'%'" : "0.##", PluralFormatter.Numbers);
        _contentLabel.Text = $"{Translations.Get(LocalizationKeys.Meta.Inventory.StatKey(effect.Stat))} + {amount}";
        _contentLabel.Colour = Kit.GetColour(isReceived ? "Cream" : "Dim");
    }
}
