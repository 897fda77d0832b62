namespace Embermoor.Engine;

/// <summary>
/// Marks a window, pop-up or card: while it is open, the back key and hotkeys reach only what belongs to it. On top is the one whose canvas
/// has the highest order, and of those the last one opened.
/// </summary>
public sealed class BackLayer : Component
{
    private protected override void EngineEnabled() => Runtime.Current.Back.Layers.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.Back.Layers.Remove(this);

    internal int Order
    {
        get
        {
            for (var at = Object.Rectangle; at != null; at = at.ParentRectangle)
            {
                if (at.Parts.Canvas?.Order is { } order)
                    return order;
            }

            return 0;
        }
    }

    /// <summary>A window can also be hidden by switching its canvas off.</summary>
    internal bool IsShown
    {
        get
        {
            for (var at = Object.Rectangle; at != null; at = at.ParentRectangle)
            {
                if (at.Parts.Canvas is { IsLive: false })
                    return false;
            }

            return true;
        }
    }
}
