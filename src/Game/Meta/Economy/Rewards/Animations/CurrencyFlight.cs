using System.Numerics;
using Embermoor.Core.Startup;

namespace Embermoor.Meta.Economy.Rewards.Animations;

public static class CurrencyFlight
{
    /// <summary>Lets money that was just paid fly from a point of the screen to its purse. Only crystals and gold have one.</summary>
    public static void Show(CurrencyType type, long amount, Vector3 from)
    {
        if (type == CurrencyType.Soft)
            GameCore.Instance.EventManager.PushEvent(new AddSoftCurrencyAnimationEvent(from, amount));
        else if (type == CurrencyType.Hard)
            GameCore.Instance.EventManager.PushEvent(new AddHardCurrencyAnimationEvent(from, amount));
    }
}
