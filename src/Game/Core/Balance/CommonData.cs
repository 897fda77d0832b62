namespace Embermoor.Core.Balance;

/// <summary>Definitions that many features share. Each feature adds its own keys in its own folder, as a part of this class.</summary>
public sealed partial class CommonData : IDefinition
{
    public required EntityLookup<ABTestingData> AbTestingData { get; init; }
    public required IReadOnlyList<UrlData> UrlData { get; init; }
}

/// <summary>A switch in the definitions that can differ between A/B test groups.</summary>
[SheetPageRef("ABTestingData")]
public sealed class ABTestingData : Entity
{
    public bool IsEnabled { get; init; }
}

/// <summary>A web address that a button opens. The button names it by its key.</summary>
[SheetPageRef("Url")]
public sealed class UrlData
{
    [SheetColumnName("UrlKey")] public required string Key { get; init; }
    [SheetColumnName("Url")] public required string Value { get; init; }
}
