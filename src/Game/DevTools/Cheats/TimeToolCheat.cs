using Embermoor.Core.Startup;

namespace Embermoor.DevTools.Cheats;

/// <summary>Shifts the clock that the rules read, by whole hours.</summary>
public static class TimeToolCheat
{
    private static TimeTool Time => GameCore.Instance.CoreLogicManager.Time;

    /// <summary>
    /// Moves the clock by more hours. If the sum overflows, in either direction, the clock gets the largest possible shift.
    /// </summary>
    public static void CheatsAppendTime(int hours) =>
        Time.AppendedTime = (long)Time.AppendedTime + hours is >= int.MinValue and <= int.MaxValue and var sum ? (int)sum : int.MaxValue;

    public static void CheatsResetTime() => Time.AppendedTime = 0;
}
