using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>
/// The kind of hiding spot that a hider takes. Default: for hiders whom the hero finds by walking up to them. Special: for hiders in a
/// monster's costume.
/// </summary>
public enum HideAndSeekType { Default, Special }

/// <summary>The hiders of one day, in the order in which they hide.</summary>
public sealed class HideAndSeekConfig : Asset
{
    public List<HideObjectWithType> HideObjects { get; set; } = [];
}

[Content]
public sealed class HideObjectWithType
{
    [Content(Required = true)] public HideObjectBase HideObject { get; set; } = null!;
    public HideAndSeekType HideAndSeekType { get; set; }
    public long FestivalCurrencyReward { get; set; }

    /// <summary>Text key of what the hider says when he is found.</summary>
    public string CompleteText { get; set; } = "";
}
