namespace Embermoor.Engine;

/// <summary>What all pictures of the interface share: their size in pixels, and the atlases they lie in.</summary>
public static class Rendering
{
    /// <summary>A window being resized would have everything painted anew in each picture; it is done when the size has stood still this long.</summary>
    private const int SteadyPictures = 12;

    /// <summary>By then all that is shown has long been painted anew.</summary>
    private const int OldPagesLast = 600;

    private const int UsualPerSecond = 250;

    private static readonly List<Texture> OldPages = [];
    private static Sprite? _white;
    private static int? _prepared;
    private static float _coming = 1;
    private static int _steady, _arrivals;

    /// <summary>How many pixels a screen unit has. 1 without a window, 2/3 in one that is 720 pixels high.</summary>
    public static float PixelsPerUnit
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Renew();
        }
    } = 1;

    /// <summary>Changes whenever everything has to be painted anew, after a resize for instance.</summary>
    public static int Generation { get; private set; }

    /// <summary>Changes whenever a picture that was painted in the background is ready to be shown.</summary>
    internal static int PaintedCount => Volatile.Read(ref _arrivals);

    internal static void NotifyPainted() => Interlocked.Increment(ref _arrivals);

    /// <summary>Pictures shown so far, and how long the last one took. Frames always say 60 a second; this is what a display of the frame rate reads.</summary>
    public static int FrameCount { get; internal set; }
    public static float LastFrameSeconds { get; internal set; }

    /// <summary>Where the display does not wait for us, more pictures than this would only heat the room.</summary>
    public static int MaxFrameRate { get; set; } = UsualPerSecond;

    /// <summary>How many draw calls the last picture took, and how many parts they showed.</summary>
    public static int DrawCalls { get; internal set; }
    public static int Instances { get; internal set; }

    /// <summary>How many kinds of parts the main camera sees. Works without a window too; only kinds count, not how many there are of each.</summary>
    public static int CountBatches()
    {
        var drawn = Runtime.Current.DrawSources;
        if (drawn.Cameras is not [var camera, ..])
            return 0;
        drawn.RecordTransforms();
        drawn.List.Build(drawn, camera.View, camera, 1);
        return drawn.List.Entries.Count;
    }

    /// <summary>The textures that all glyphs and pictures lie in.</summary>
    public static IReadOnlyList<Texture> AtlasPages => Atlas.Pages;

    internal static AtlasPacker Atlas { get; private set; } = new();

    /// <summary>Plain white, in the same atlas as everything else.</summary>
    public static Sprite White => _white ??= PaintWhite();

    /// <summary>The nearest place on a whole pixel. Text and thin lines that stand still look sharp only there.</summary>
    public static float SnapToPixel(float units) => MathF.Round(units * PixelsPerUnit) / PixelsPerUnit;

    /// <summary>The host says how large the window is, once for every picture.</summary>
    internal static void SetWindowScale(float pixelsPerUnit)
    {
        if (pixelsPerUnit != _coming)
            (_coming, _steady) = (pixelsPerUnit, 0);
        if (++_steady >= SteadyPictures || FrameCount == 0)
            PixelsPerUnit = pixelsPerUnit;
        if (_steady == OldPagesLast)
            DropOldPages();
        if (_prepared != Generation)
        {
            _prepared = Generation;
            Kit.Prepare();
        }
    }

    /// <summary>Begins with empty atlases. What is still shown is painted again, the rest is forgotten.</summary>
    private static void Renew()
    {
        Generation++;
        _steady = 0;
        OldPages.AddRange(Atlas.Pages);
        Atlas = new AtlasPacker();
        _white = null;
    }

    /// <summary>Closed windows and icons of other sizes would keep them for ever.</summary>
    internal static void DropOldPages()
    {
        OldPages.ForEach(static page => page.Drop());
        OldPages.Clear();
    }

    /// <summary>As at the start of the program.</summary>
    internal static void Reset()
    {
        (PixelsPerUnit, _coming, _steady, FrameCount, LastFrameSeconds) = (1, 1, 0, 0, 0);
        MaxFrameRate = UsualPerSecond;
        _prepared = null;
        Renew();
        OldPages.Clear();
    }

    private static Sprite PaintWhite()
    {
        var place = Atlas.Allocate(4, 4);
        for (var y = 0; y < 4; y++)
            place.Page.Pixels.AsSpan(((place.Top + y) * place.Page.Width + place.Left) * 4, 16).Fill(255);
        place.Page.MarkDirty(place.Left, place.Top, 4, 4);
        // Only the middle is shown, so that no neighbour shines in.
        float w = place.Page.Width, h = place.Page.Height;
        return new Sprite(place.Page, (place.Left + 1) / w, (place.Top + 1) / h, (place.Left + 3) / w, (place.Top + 3) / h, 1, 1);
    }
}
