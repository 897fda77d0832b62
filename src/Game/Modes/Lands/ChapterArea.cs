using Embermoor.Engine;

namespace Embermoor.Modes.Lands;

/// <summary>
/// Marks its object and all children as a part of one of the chapter's four areas. Loot, hiding spots, visitors and the map depend on the
/// area.
/// </summary>
public sealed class ChapterArea : Component
{
    [Content(Required = true)] public int Number { get; set; }
}
