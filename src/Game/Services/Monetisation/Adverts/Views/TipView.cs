/*
 * Fills a picture, a heading and a text from a tip, chosen by the hero's level in the current run.
 */
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Services.Monetisation.Adverts.Views;

/// <summary>Shows the next tip each time it appears.</summary>
public sealed class TipView : Component
{
    [Content(Required = true)] private GameTips _tips = null!;
    [Content(Required = true)] private Image _picture = null!;
    [Content(Required = true)] private LocalizationText _heading = null!;
    [Content(Required = true)] private LocalizationText _text = null!;

    public void Show(GameTip tip)
    {
        _picture.Picture = tip.Picture;
        _heading.ChangeLocalizationKey(tip.TitleKey);
        _text.ChangeLocalizationKey(tip.Key);
    }

    /// <summary>
    /// Next also saves the position, so every enabling uses up a tip: after index 4 of 10 was
    /// shown, the next search begins at 5.
    /// </summary>
    protected override void OnEnabled() => Show(_tips.Next(((ICurrentRun)GameCore.Instance.BattleManager).HeroLevel));
}
