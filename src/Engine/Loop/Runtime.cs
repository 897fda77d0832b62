namespace Embermoor.Engine;

/// <summary>Everything that lives as long as one host. The static classes of the engine reach their state through it.</summary>
internal sealed class Runtime
{
    private static Runtime? _current;

    public static Runtime Current => _current ?? throw new InvalidOperationException("No host is running.");
    public static bool IsRunning => _current != null;

    public MainThread MainThread { get; } = new();
    public TimeState Time { get; } = new();
    public FrameWaits Waits { get; } = new();
    public FrameStreams Streams { get; } = new();
    public World World { get; } = new();
    public PhysicsWorld Physics { get; } = new();
    public RunningTweens Tweens { get; } = new();
    public UpdateList Animators { get; } = new();
    public UpdateList Effects { get; } = new();
    public QuadSources Quads { get; } = new();
    public DrawSources DrawSources { get; } = new();

    /// <summary>In screen units. The host with a window changes it.</summary>
    public float ScreenWidth { get; set; } = 1920;
    public InputQueue Input { get; } = new();
    public InterfaceState Interface { get; } = new();
    public PointerInput Pointer { get; }
    public KeyInput Keys { get; } = new();
    public BackState Back { get; } = new();
    public Random Random { get; set; } = new(1);

    /// <summary>Time is simulated: frames run without waiting for real time.</summary>
    public bool IsSimulated { get; init; }
    public bool IsQuitting { get; set; }
    public bool IsPaused { get; set; }
    public bool RunsInBackground { get; set; } = true;
    public bool QuitRequested { get; set; }
    public Action? QuitHandlers { get; set; }

    public Runtime() => Pointer = new PointerInput(Interface);

    /// <summary>What has been loaded from the content folder.</summary>
    public AssetLibrary Library => field ??= new AssetLibrary(Content.Files);
    public List<Bundle> Bundles { get; } = [];

    public static void Open(Runtime runtime)
    {
        if (_current != null)
            throw new InvalidOperationException("Another host is still running in this process.");

        _current = runtime;
    }

    public static void Close() => _current = null;
}
