using Embermoor.Core.Texts;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>Marks a portal on the map, with the name of the chapter that it leads to.</summary>
public sealed class PortalMapMarker : LocationMapMarker<ChapterTeleport>
{
    public override void Refresh() => ShowPlate(Translations.Get(LocalizationKeys.Chapters.Name(Target.ChapterId)));
}
