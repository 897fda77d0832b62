using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>
/// The parent of the gates into one area, which count as one; a short cut may have its own. Saves and the map identify them by the name of
/// this object, "GateRoot_{chapter}_{n}".
/// </summary>
public sealed class GateRoot : Component
{
    [Content(Required = true)] private int _chapterIndex = 0;

    public int ChapterIndex => _chapterIndex;
}
