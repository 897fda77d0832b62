using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Services.Platform;

/// <summary>Sets how loud music, interface and battle are.</summary>
public sealed class AudioController : ImmortalSingleton<AudioController>
{
    private const double FadeInDuration = 1;
    private const double FadeStateChangedDuration = 0.1;

    public void Initialize()
    {
        foreach (var group in (AudioGroup[])[Audio.Music, Audio.Interface, Audio.Battle])
            Fade(group, AudioGroup.Silent, 0, FadeInDuration);
    }

    public void MuteBattle() => Fade(Audio.Battle, 0, AudioGroup.Silent, FadeStateChangedDuration);
    public void UnMuteBattle() => Fade(Audio.Battle, AudioGroup.Silent, 0, FadeStateChangedDuration);

    private void Fade(AudioGroup group, float from, float to, double seconds) =>
        Tweens.Change(() => group.Volume, volume => group.Volume = volume, to, seconds, this).From(from).On(Clock.Real);
}
