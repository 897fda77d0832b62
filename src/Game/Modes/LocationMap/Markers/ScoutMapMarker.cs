using Embermoor.Meta.LocalQuests.Views;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>Marks a scout on the map while the hero should go to her.</summary>
public sealed class ScoutMapMarker : LocationMapMarker<LocalQuestSender>
{
    public override void Refresh()
    {
        IsGlowing = true;
        ShowPlate("");
    }
}
