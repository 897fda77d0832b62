using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Breakables;

/// <summary>A thing that falls to pieces after a few hits.</summary>
public sealed class BreakableObjectItem : Component
{
    /// <summary>One hit, whatever its strength.</summary>
    public void Damage() { }
}
