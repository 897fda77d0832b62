using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>A gate that was never opened. It shows its level, and glows instead once the hero has it.</summary>
public sealed class GateMapMarker : LocationMapMarker<Gate>
{
    [Content(Required = true)] private VectorImage _lockIcon = null!;

    public override void Refresh()
    {
        IsGlowing = Target.IsGateOpenedByLevel();
        ShowPlate(IsGlowing ? "" : Translations.Get(LocalizationKeys.Kit.Level, Target.RequireLevelForOpen), _lockIcon);
    }
}
