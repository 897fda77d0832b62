using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>Marks the hub on the map, with its name.</summary>
public sealed class HubMapMarker : LocationMapMarker<Transform>
{
    public override void Refresh()
    {
        Get<MapTeleportButton>()!.Destination = Target;
        var name = Translations.Get(LocalizationKeys.Map.Hub(GameCore.Instance.ChaptersManager.CurrentChapter));
        ShowPlate(QuestGoals.AreAtHome() ? QuestGoals.Mark(name) : name);
    }
}
