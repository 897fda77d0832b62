using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>Above all gates into one area. Its object's name, "GateRoot_{chapter}_{n}", is their name in saves and on the map.</summary>
public sealed class GateRoot : Component
{
    [Content(Required = true)] private int _chapterIndex = 0;

    public int ChapterIndex => _chapterIndex;
}
