using Embermoor.Core.Texts;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>Says where a portal leads.</summary>
public sealed class PortalMapMarker : LocationMapMarker<ChapterTeleport>
{
    public override void Refresh() => ShowPlate(Translations.Get(LocalizationKeys.Chapters.Name(Target.ChapterId)));
}
