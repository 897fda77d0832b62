using System.ComponentModel;
using Newtonsoft.Json;

namespace Embermoor.Core.Saves;

/// <summary>A record that is saved. Without change tracking it is written at every save.</summary>
public interface IState;

public interface ITrackingState
{
    void MarkChanged();
}

/// <summary>A saved record that is written only when it changed.</summary>
public abstract class TrackingState : IState, ITrackingState, IChangeTracking
{
    [JsonIgnore]
    public bool IsChanged { get; private set; }

    public void AcceptChanges() => IsChanged = false;
    public void MarkChanged() => IsChanged = true;
}
