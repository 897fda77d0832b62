using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>Marks a gate on the map that was never opened. Shows the required level, or glows once the hero has reached it.</summary>
public sealed class GateMapMarker : LocationMapMarker<Gate>
{
    [Content(Required = true)] private VectorImage _lockIcon = null!;

    public override void Refresh()
    {
        IsGlowing = Target.IsGateOpenedByLevel();
        ShowPlate(IsGlowing ? "" : Translations.Get(LocalizationKeys.Kit.Level, Target.RequireLevelForOpen), _lockIcon);
    }
}
