namespace Embermoor.Core.Balance;

/// <summary>What many features share. Each adds its keys in a part of this class in its own folder.</summary>
public sealed partial class CommonData : IDefinition
{
    public required EntityLookup<ABTestingData> AbTestingData { get; init; }
    public required IReadOnlyList<UrlData> UrlData { get; init; }
}

/// <summary>A switch that is on for some groups of players.</summary>
public sealed class ABTestingData : Entity
{
    public bool IsEnabled { get; init; }
}

/// <summary>A link that a button opens by its key.</summary>
public sealed class UrlData
{
    public required string Key { get; init; }
    public required string Value { get; init; }
}
