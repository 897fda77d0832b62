using Embermoor.Core.Balance;

namespace Embermoor.UI.Unlocks;

/// <summary>The hero's level from which a feature is available.</summary>
[SheetPageRef("UnlockUIButtons")]
public sealed record UnlockUIButtonsData(string Key, int LevelToUnlock);

public static class UnlockUIButtonsDataExtension
{
    /// <summary>The level that unlocks a feature. 0 if the feature has no entry, so that it is available from the start.</summary>
    public static int GetLevel(this IReadOnlyList<UnlockUIButtonsData> features, string key) =>
        features.FirstOrDefault(feature => feature.Key == key)?.LevelToUnlock ?? 0;
}
