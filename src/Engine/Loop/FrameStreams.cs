using R3;

namespace Embermoor.Engine;

/// <summary>Frame providers for streams, one for each stage.</summary>
public static class Frames
{
    /// <summary>Before every <c>FixedUpdate</c>.</summary>
    public static FrameProvider Step => Runtime.Current.Streams.Step;
    public static FrameProvider Physics => Runtime.Current.Streams.Physics;

    /// <summary>The default.</summary>
    public static FrameProvider Update => Runtime.Current.Streams.Update;
    public static FrameProvider Late => Runtime.Current.Streams.Late;
    public static FrameProvider End => Runtime.Current.Streams.End;
}

internal sealed class FrameStreams
{
    public StageStreams Step { get; } = new();
    public StageStreams Physics { get; } = new();
    public StageStreams Update { get; } = new();
    public StageStreams Late { get; } = new();
    public StageStreams End { get; } = new();
}

internal sealed class StageStreams : FrameProvider
{
    private readonly List<IFrameRunnerWorkItem?> _items = [];

    public override long GetFrameCount() => Runtime.Current.Time.Frame;

    public override void Register(IFrameRunnerWorkItem callback) => _items.Add(callback);

    /// <summary>Items added during the pass first run in the next frame.</summary>
    public void Run()
    {
        var count = _items.Count;
        var ended = 0;
        for (var i = 0; i < count; i++)
        {
            if (Continues(_items[i]!))
                continue;

            _items[i] = null;
            ended++;
        }

        if (ended > 0)
            _items.RemoveAll(static item => item == null);
    }

    private static bool Continues(IFrameRunnerWorkItem item)
    {
        try
        {
            return item.MoveNext(Runtime.Current.Time.Frame);
        }
        catch (Exception error)
        {
            Log.Exception(error);
            return true;
        }
    }
}
