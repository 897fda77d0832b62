using Embermoor.Core.Balance;

namespace Embermoor.UI.Unlocks;

/// <summary>From which level on a player sees a feature.</summary>
[SheetPageRef("UnlockUIButtons")]
public sealed record UnlockUIButtonsData(string Key, int LevelToUnlock);

public static class UnlockUIButtonsDataExtension
{
    /// <summary>0 for a feature that is open from the start.</summary>
    public static int GetLevel(this IReadOnlyList<UnlockUIButtonsData> features, string key) =>
        features.FirstOrDefault(feature => feature.Key == key)?.LevelToUnlock ?? 0;
}
