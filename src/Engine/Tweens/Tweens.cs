using System.Numerics;

namespace Embermoor.Engine;

/// <summary>All running tweens.</summary>
public static class Tweens
{
    /// <summary>Tweens any number through its getter and setter.</summary>
    public static Tween Change(Func<float> read, Action<float> write, float end, double seconds, IDestroyable? owner = null) =>
        new ValueTween<Func<float>>(read, owner, new Vector4(end), seconds, static r => new Vector4(r()), (_, v) => write(v.X));

    public static Tween Change(Func<Colour> read, Action<Colour> write, Colour end, double seconds, IDestroyable? owner = null) =>
        new ValueTween<Func<Colour>>(read, owner, new Vector4(end.Rgb, end.A), seconds,
            static r => new Vector4(r().Rgb, r().A), (_, v) => write(new Colour(v.X, v.Y, v.Z, v.W)));

    /// <summary>Stops every tween that changes an object, a component or a transform, or belongs to it.</summary>
    public static void StopAll(object target) => Runtime.Current.Tweens.StopAll(target);

    public static void StopAll() => Runtime.Current.Tweens.StopAll();

    internal static Clock ClockOf(IDestroyable? owner) => owner switch
    {
        Component component => component.Clock,
        SceneObject o => o.GetInParents<IHasClock>()?.Clock ?? Clock.Game,
        _ => Clock.Real,
    };

    /// <summary>An object also stands for its transform and its components.</summary>
    internal static bool Concerns(object asked, object? instance) =>
        instance != null && (instance == asked || asked is SceneObject && (instance as Component)?.Object == asked
            || asked is SceneObject && (instance as Transform)?.Object == asked);
}

/// <summary>The tweens that are not part of a sequence, in order of creation: of two on the same value the later one wins.</summary>
internal sealed class RunningTweens
{
    private readonly List<Tween> _all = [];

    public int Count => _all.Count;

    public void Join(Tween tween)
    {
        if (tween.IsListed)
            return;

        tween.IsListed = true;
        _all.Add(tween);
    }

    /// <summary>Tweens started during the pass first run in the next frame.</summary>
    public void Run()
    {
        var count = _all.Count;
        var over = 0;
        for (var i = 0; i < count; i++)
        {
            if (!_all[i].HasLeft)
                Run(_all[i]);
            if (_all[i].HasLeft)
                over++;
        }

        if (over > 0)
            _all.RemoveAll(static t => !(t.IsListed = !t.HasLeft));
    }

    private static void Run(Tween tween)
    {
        try
        {
            tween.Run();
        }
        catch (Exception error)
        {
            tween.Stop();
            Log.Exception(error, tween.Owner);
        }
    }

    public void StopAll()
    {
        for (var i = 0; i < _all.Count; i++)
        {
            if (!_all[i].HasLeft)
                _all[i].Stop();
        }
    }

    public void StopAll(object target)
    {
        for (var i = 0; i < _all.Count; i++)
        {
            if (!_all[i].HasLeft)
                _all[i].StopOn(target);
        }
    }
}
