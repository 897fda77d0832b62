using Embermoor.Engine;

namespace Embermoor.Modes.Lands;

/// <summary>Everything below it belongs to one of a chapter's four areas.</summary>
public sealed class ChapterArea : Component
{
    [Content(Required = true)] public int Number { get; set; }
}
