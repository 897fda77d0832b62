using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Markers;

/// <summary>A component of a chapter that has this gets a marker.</summary>
public interface IMappedMercenary
{
    Transform Transform { get; }
    bool IsPlacedAtAltar { get; }
    bool IsCollectFullSize { get; }
}

/// <summary>Glows when his purse is full, and is gone while he stands at the altar.</summary>
public sealed class MercenaryMapMarker : LocationMapMarker<IMappedMercenary>
{
    public override void Refresh()
    {
        Object.Active = !Target.IsPlacedAtAltar;
        IsGlowing = Target.IsCollectFullSize;
    }
}
