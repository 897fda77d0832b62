namespace Embermoor.Engine;

/// <summary>The interface of a running host.</summary>
internal sealed class InterfaceState
{
    public LayoutQueue Arranger { get; } = new();

    /// <summary>Root canvases on the screen, lowest first.</summary>
    public List<Canvas> Canvases { get; } = [];

    /// <summary>Nested canvases that are drawn separately but inherit their parent's transform and alpha.</summary>
    public List<Canvas> InnerCanvases { get; } = [];

    public List<ControlKey> Hotkeys { get; } = [];
    public Edges UnsafeMargins { get; set; }

    /// <summary>Incremented on every change, so that the pointer's hit test can be skipped while nothing changes.</summary>
    public int Changes { get; set; }

    /// <summary>False in a headless host, where nothing is rendered.</summary>
    public bool IsShown { get; set; }

    /// <summary>Dispatches input. Runs after new components were started, so that they receive it.</summary>
    public void ProcessInput(Runtime run)
    {
        var events = run.Input.Current;
        // A press that ends typing is no press of the back key.
        var typing = run.Keys.Typing;
        var goesBack = run.Pointer.Enabled && run.Keys.IsPressed(Input.Back);
        run.Pointer.Run(events);
        typing?.Type(events);
        if (goesBack)
            run.Back.Press();

        if (!goesBack && typing == null && run.Keys.PressedKey != Key.None)
            PressHotkeys();
    }

    /// <summary>A key presses one control at most, or it would close a window again that it has just opened.</summary>
    private void PressHotkeys()
    {
        while (Hotkeys.Find(static key => key.IsTriggered) is { } key)
        {
            key.SpendPress();
            key.Control!.Press();
        }
    }

    /// <summary>At the end of a frame.</summary>
    public void Settle()
    {
        for (var i = 0; i < Canvases.Count; i++)
            Canvases[i].FollowScreen();
        Arranger.Settle();
        if (!IsShown)
            return;

        for (var i = 0; i < Canvases.Count; i++)
            Canvases[i].RecordTransform();
    }

    /// <summary>Among equal orders the canvas enabled later is on top.</summary>
    public void Sort()
    {
        for (var i = 1; i < Canvases.Count; i++)
        {
            var canvas = Canvases[i];
            var at = i;
            for (; at > 0 && (Canvases[at - 1].Order ?? 0) > (canvas.Order ?? 0); at--)
                Canvases[at] = Canvases[at - 1];
            Canvases[at] = canvas;
        }
    }
}
