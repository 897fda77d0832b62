using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Waves.Views;

/// <summary>Shows how many percent of other players the hero has beaten, as a sentence and a bar.</summary>
public sealed class MobsWaveResult : Component
{
    [Content(Required = true)] private LocalizationText _titleText = null!;
    [Content(Required = true)] private AnimatedSlider _beatOtherPlayersSlider = null!;

    public void Show(int percent)
    {
        _titleText.SetLocalizationArgs(percent);
        _beatOtherPlayersSlider.Setup(100);
        _beatOtherPlayersSlider.AnimateTo(percent);
    }
}
