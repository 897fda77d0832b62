using R3;

namespace Embermoor.Engine;

/// <summary>The Escape key, which closes what lies on top.</summary>
public static class BackKey
{
    /// <summary>Presses that are meant for a component: those while the topmost open
    /// <see cref="BackLayer"/> is its own, or none is open and it belongs to none.</summary>
    public static Observable<Unit> For(Component component) => Observable.Create<Unit>(observer =>
    {
        var (listener, all) = (new BackListener(component, observer), Runtime.Current.Back.Listeners);
        all.Add(listener);
        return Disposable.Create(() =>
        {
            listener.IsOver = true;
            all.Remove(listener);
        });
    });

    /// <summary>Whether a press would reach a component now.</summary>
    public static bool Reaches(Component component) => Runtime.Current.Back.Reaches(component, Runtime.Current.Back.Top);
}

internal sealed class BackListener(Component component, Observer<Unit> observer)
{
    public Component Component => component;
    public Observer<Unit> Observer => observer;
    public bool IsOver { get; set; }
}

internal sealed class BackState
{
    private readonly List<BackListener> _reached = [];

    public List<BackLayer> Layers { get; } = [];
    public List<BackListener> Listeners { get; } = [];

    public BackLayer? Top
    {
        get
        {
            BackLayer? top = null;
            for (var i = 0; i < Layers.Count; i++)
            {
                if (Layers[i] is { IsShown: true, Object.IsPendingDestroy: false } && (top == null || Layers[i].Order >= top.Order))
                    top = Layers[i];
            }

            return top;
        }
    }

    public bool Reaches(Component component, BackLayer? top) => component.Exists() && LayerOf(component) == top;

    /// <summary>Receivers are chosen before any is called, or a press that closes a window would also reach the one below.</summary>
    public void Press()
    {
        Listeners.RemoveAll(static l => l.Component.IsDestroyed);
        var top = Top;
        foreach (var listener in Listeners)
        {
            if (Reaches(listener.Component, top))
                _reached.Add(listener);
        }

        foreach (var listener in _reached)
        {
            if (!listener.IsOver)
                listener.Observer.OnNext(Unit.Default);
        }

        _reached.Clear();
    }

    private static BackLayer? LayerOf(Component component) => component.GetInParents<BackLayer>();
}
