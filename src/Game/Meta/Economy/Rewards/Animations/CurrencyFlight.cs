using System.Numerics;
using Embermoor.Core.Startup;

namespace Embermoor.Meta.Economy.Rewards.Animations;

public static class CurrencyFlight
{
    /// <summary>
    /// Lets coins or crystals that were just paid to the player fly from a point of the screen to their counter. Does nothing for other
    /// currencies.
    /// </summary>
    public static void Show(CurrencyType type, long amount, Vector3 from)
    {
        if (type == CurrencyType.Soft)
            GameCore.Instance.EventManager.PushEvent(new AddSoftCurrencyAnimationEvent(from, amount));
        else if (type == CurrencyType.Hard)
            GameCore.Instance.EventManager.PushEvent(new AddHardCurrencyAnimationEvent(from, amount));
    }
}
