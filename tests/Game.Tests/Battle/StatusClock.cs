using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Game.Tests.Battle;

/// <summary>Times status effects, which have no clock of their own, as their views do.</summary>
public static class StatusClock
{
    public static void Follow(ICharacter character) => character.EffectAdded += effect => Run(effect).Forget();

    private static async Task Run(ActiveEffect effect)
    {
        if (effect is TickingEffect ticking)
            await Tick(ticking);
        else if (effect is ShieldEffect shield)
            await Defend(shield);
    }

    private static async Task Tick(TickingEffect effect)
    {
        for (var time = effect.Frequency; ; time += effect.Frequency)
        {
            await Frame.Delay(effect.Frequency, Clock.Game);
            effect.Invoke();
            if (time < effect.Duration)
                continue;

            effect.Complete();
            return;
        }
    }

    private static async Task Defend(ShieldEffect effect)
    {
        while (effect.CanDefence())
        {
            effect.DefenceStart();
            await Frame.Delay(effect.Duration, Clock.Game);
            effect.DefenceComplete();
            if (effect is not DefenceEffect { Frequency: > 0 } repeating)
                break;

            await Frame.Delay(repeating.Frequency, Clock.Game);
        }

        effect.Complete();
    }
}
