using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Checks whether a collider that entered a trigger has a certain tag. An empty tag matches nothing.</summary>
public sealed class TriggerCondition(string? tag)
{
    public bool IsMatch(Collider collider) => !string.IsNullOrEmpty(tag) && collider.Tag == tag;

    public void InvokeOnMatch(Collider collider, Action? callback)
    {
        if (IsMatch(collider))
            callback?.Invoke();
    }
}
