using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Base class of animations written in code. Stopping one may take time.</summary>
public abstract class ScriptableAnimation : Component
{
    public abstract void Play();

    /// <param name="callback">Called at the end, unless <see cref="Play"/> or another stop comes first.</param>
    public abstract void Stop(Action? callback = null);
}
