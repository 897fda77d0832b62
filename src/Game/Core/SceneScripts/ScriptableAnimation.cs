using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>An animation in code that takes time to end.</summary>
public abstract class ScriptableAnimation : Component
{
    public abstract void Play();

    /// <param name="callback">Called at the end, unless <see cref="Play"/> or another stop comes first.</param>
    public abstract void Stop(Action? callback = null);
}
