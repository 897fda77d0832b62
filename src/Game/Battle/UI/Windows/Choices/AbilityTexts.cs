using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Core.Texts;

namespace Embermoor.Battle.UI.Windows.Choices;

public static class AbilityTexts
{
    /// <summary>What it does. Where the text has a place for it, with its strength in percent.</summary>
    public static string GetAbilityInfo(this LocalizationManager localization, AbilityData ability) =>
        localization.GetTranslation(ability.Name + "_info", MathF.Round(100 * StrengthOf(ability.EffectsData[0]), 1));

    private static float StrengthOf(AbilityEffectData effect)
    {
        var multiplier = effect.GetFloatParam("multiplier", 0);
        // That of the time between two shots.
        return effect.Kind == EffectKind.AddAttackSpeed ? MathF.Round(1 / multiplier - 1, 2) : multiplier;
    }
}
