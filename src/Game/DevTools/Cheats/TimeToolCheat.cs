using Embermoor.Core.Startup;

namespace Embermoor.DevTools.Cheats;

/// <summary>Shifts the clock that the rules read, by whole hours.</summary>
public static class TimeToolCheat
{
    private static TimeTool Time => GameCore.Instance.CoreLogicManager.Time;

    /// <summary>A sum that overflows either way ends at the largest shift.</summary>
    public static void CheatsAppendTime(int hours) =>
        Time.AppendedTime = (long)Time.AppendedTime + hours is >= int.MinValue and <= int.MaxValue and var sum ? (int)sum : int.MaxValue;

    public static void CheatsResetTime() => Time.AppendedTime = 0;
}
