using Embermoor.Engine;

namespace Embermoor.Core.Startup;

/// <summary>A component with a single instance among the loaded scenes, which is destroyed with its scene.</summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>, new()
{
    private static T? _instance;

    /// <summary>The instance, created on first use.</summary>
    public static T Instance
    {
        get
        {
            if (!_instance.Exists())
                _instance = Scenes.Find<T>() ?? Singletons.Make<T>();
            return _instance;
        }
    }

    protected virtual void Subscribe() { }
    protected virtual void Unsubscribe() { }

    /// <summary>Destroys a second instance of the component, but leaves its object.</summary>
    protected sealed override void OnCreated()
    {
        if (_instance.Exists() && _instance != this)
            Destroy();
        else
            _instance = (T)this;

        Subscribe();
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        if (_instance == this)
            _instance = null;
    }
}
