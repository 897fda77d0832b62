using Embermoor.Engine;

namespace Embermoor.Core.Startup;

/// <summary>A component that exists once and outlives every scene.</summary>
public abstract class ImmortalSingleton<T> : Component where T : ImmortalSingleton<T>, new()
{
    private static T? _instance;

    /// <summary>The instance, created on first use. Null while the game is quitting, so that nothing new is created then.</summary>
    public static T Instance
    {
        get
        {
            if (Application.IsQuitting)
                return null!;

            if (!_instance.Exists())
                _instance = Scenes.Find<T>() ?? Singletons.Make<T>();
            return _instance;
        }
    }

    /// <summary>Destroys a second instance of the component, but leaves its object.</summary>
    protected sealed override void OnCreated()
    {
        if (_instance.Exists() && _instance != this)
        {
            Enabled = false;
            Destroy();
            return;
        }

        _instance = (T)this;
        Object.KeepAcrossScenes();
        OnAwake().Forget(this);
    }

    protected virtual Task OnAwake() => Task.CompletedTask;
}
