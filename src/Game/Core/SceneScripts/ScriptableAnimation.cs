using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Base class of animations written in code. <see cref="Stop"/> may play a closing movement before the animation ends.</summary>
public abstract class ScriptableAnimation : Component
{
    public abstract void Play();

    /// <param name="callback">Called at the end, unless <see cref="Play"/> or another stop comes first.</param>
    public abstract void Stop(Action? callback = null);
}
