namespace Embermoor.Engine;

/// <summary>The interface of a running host.</summary>
internal sealed class InterfaceState
{
    public Arranger Arranger { get; } = new();

    /// <summary>Root canvases on the screen, lowest first.</summary>
    public List<Canvas> Canvases { get; } = [];

    /// <summary>Those that draw themselves, though they hang in something that moves and fades them.</summary>
    public List<Canvas> InnerCanvases { get; } = [];

    /// <summary>Raised by every change, so that nobody has to look for what lies under the pointer while all stands still.</summary>
    public int Changes { get; set; }

    /// <summary>Somebody asks for pictures. Without a window nobody does.</summary>
    public bool IsShown { get; set; }

    /// <summary>Passes on what the player did, after new components were started, so that they hear it.</summary>
    public void Hear(Runtime run)
    {
        var events = run.Input.Current;
        // A press that ends typing is no press of the back key.
        var typing = run.Keys.Typing;
        var goesBack = run.Pointer.Enabled && run.Keys.IsPressed(Input.Back);
        run.Pointer.Run(events);
        typing?.Type(events);
        if (goesBack)
            run.Back.Press();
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
            Canvases[i].Remember();
    }

    /// <summary>Among equals the one that was switched on later lies on top.</summary>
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
