using System.Numerics;

namespace Embermoor.Engine;

public enum CanvasKind
{
    /// <summary>Over the world, as large as the screen.</summary>
    Screen,

    /// <summary>A part of the world; takes no pointer.</summary>
    World,

    /// <summary>Behind everything that its camera sees.</summary>
    Behind,
}

/// <summary>
/// The root of a tree of interface objects. Disabling it hides them and blocks their pointer input, while their components keep running.
/// </summary>
public sealed partial class Canvas : Component, IHasClock, IWorldQuads
{
    public CanvasKind Kind { get; set; }

    /// <summary>
    /// Higher ones lie on top, see <see cref="CanvasOrder"/>. One inside another canvas is drawn in its place there unless it sets its own.
    /// In the world there are three layers: below 0 beneath all other signs, above 0 over them and over all numbers.
    /// </summary>
    public int? Order
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Reregister();
        }
    }

    /// <summary>Off: nothing on it receives pointer input.</summary>
    public bool TakesPointer
    {
        get;
        set
        {
            field = value;
            if (IsLive)
                Runtime.Current.Interface.Changes++;
        }
    } = true;

    /// <summary>The one it lies behind. None: the main one.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Real time on the screen, since windows pause the game.</summary>
    Clock IHasClock.Clock => IsInWorld ? Clock.Game : Clock.Real;

    /// <summary>Makes a canvas with a rectangle that fills the screen, or lies in the world.</summary>
    public static Canvas Make(string name, int order = 0, CanvasKind kind = CanvasKind.Screen, SceneObject? parent = null)
    {
        var made = new SceneObject(name, flat: true);
        var canvas = new Canvas { Kind = kind, Order = order };
        made.Add(canvas);
        made.Enter(parent);
        return canvas;
    }

    /// <summary>Drawn by itself, not as a part of another canvas.</summary>
    internal bool IsRoot { get; private set; } = true;

    private Canvas? Above => Object.Parent?.GetInParents<Canvas>();

    private bool IsInWorld => Above?.IsInWorld ?? Kind == CanvasKind.World;

    /// <summary>Keeps the size of the screen.</summary>
    internal void FollowScreen()
    {
        if (Kind == CanvasKind.World || Object.Parent?.Transform is Rectangle)
            return;

        // Content may have given it this very size, so the place is a question of its own.
        var position = new Vector3(Rectangle.Pivot * Screen.Size, 0);
        if (Rectangle.Size == Screen.Size && Rectangle.Position == position)
            return;

        Rectangle.Size = Screen.Size;
        Rectangle.Position = position;
    }

    protected override void OnCreated()
    {
        Rectangle.Parts.Canvas = this;
        IsRoot = Order != null || Above == null;
        if (IsRoot)
            FollowScreen();
    }

    private protected override void EngineEnabled()
    {
        var run = Runtime.Current;
        IsRoot = Order != null || Above == null;
        if (!IsRoot)
            Interface.Redraw(Rectangle);
        else if (IsInWorld)
            run.Quads.Add(this);
        else
            run.Interface.Canvases.Add(this);
        if (IsRoot && Rectangle.ParentRectangle != null)
            run.Interface.InnerCanvases.Add(this);
        _isStale = true;
        run.Interface.Changes++;
    }

    private protected override void EngineDisabled()
    {
        var run = Runtime.Current;
        run.Quads.Remove(this);
        run.Interface.Canvases.Remove(this);
        run.Interface.InnerCanvases.Remove(this);
        run.Interface.Changes++;
        if (!IsRoot)
            Interface.Redraw(Rectangle);
    }

    internal override void ParentChanged() => Reregister();

    private void Reregister()
    {
        if (!IsLive)
            return;

        EngineDisabled();
        EngineEnabled();
    }
}
