namespace Embermoor.Engine;

/// <summary>
/// Marks a window, pop-up or card: while it is open the back key reaches only its components. The last one opened is on top.
/// </summary>
public sealed class BackLayer : Component
{
    private protected override void EngineEnabled() => Runtime.Current.Back.Layers.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.Back.Layers.Remove(this);

    /// <summary>A window can also be hidden by switching its canvas off.</summary>
    internal bool IsShown
    {
        get
        {
            for (var at = Object.Rectangle; at != null; at = at.ParentRectangle)
                if (at.Parts.Canvas is { IsLive: false })
                    return false;
            return true;
        }
    }
}
