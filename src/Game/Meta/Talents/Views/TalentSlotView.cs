using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Resources.Tables;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Talents;

namespace Embermoor.Meta.Talents.Views;

/// <summary>Shows a talent with its level. The name and the icon stay hidden until the talent is learned.</summary>
public sealed class TalentSlotView : Component
{
    /// <summary>The talents' icons, by the name of the talent's type.</summary>
    [Content(Required = true)] private IconsResources _icons = null!;
    [Content(Required = true)] private VectorImage _unknownIcon = null!;
    [Content(Required = true)] private Image _medallion = null!;
    [Content(Required = true)] private Image _imgIcon = null!;
    [Content(Required = true)] private SceneObject _levelPlate = null!;
    [Content(Required = true)] private Label _textLevel = null!;
    [Content] private Image? _imgBackground = null;
    [Content] private Label? _textName = null;
    [Content] private SceneObject? _highlight = null;

    public void SetHighlighted(bool isOn) => _highlight?.Active = isOn;

    public void Set(TalentBase talent, int level)
    {
        if (!_icons.TryGetItemById(talent.Type.ToString(), out var icon))
            throw new InvalidDataException($"The talent {talent.Type} has no icon.");

        var isLearned = level > 0;
        var isSpecial = talent.Type is TalentType.EnhanceEquipment or TalentType.TimeReward or TalentType.Glory;
        var colour = isLearned && isSpecial ? "Rare" : "Common";
        (_imgIcon.Picture, _imgIcon.Grey, _imgIcon.Alpha) = isLearned ? (icon, false, 1) : (_unknownIcon, true, 0.45f);
        (_medallion.Piece, _medallion.Alpha) = ("Medallion." + colour, isLearned ? 1 : 0.35f);
        _imgBackground?.Piece = isLearned ? "Ware." + colour : "Slot.Empty";
        _textName?.Text = Translations.Get(isLearned ? talent.LocalizationKeyName : Keys.NotLearnedLocalizeKey);
        _textName?.Alpha = isLearned ? 1 : 0.45f;
        _levelPlate.Active = isLearned;
        _textLevel.Text = level == talent.MaxLevel
            ? Translations.Get(Keys.MaxLocalizeKey)
            : $"{Translations.Get(LocalizationKeys.Meta.Inventory.Level)} {level}";
    }
}
