using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>A mercenary in a chapter who gets a marker on the map.</summary>
public interface IMappedMercenary
{
    Transform Transform { get; }
    string MercenaryId { get; }
    bool IsPlacedAtAltar { get; }
    bool IsCollectFullSize { get; }
}

/// <summary>Marks a mercenary on the map. Glows when his purse is full, and is hidden while he stands at the altar.</summary>
public sealed class MercenaryMapMarker : LocationMapMarker<IMappedMercenary>
{
    public override void Refresh()
    {
        Object.Active = !Target.IsPlacedAtAltar;
        IsGlowing = Target.IsCollectFullSize;
    }
}
