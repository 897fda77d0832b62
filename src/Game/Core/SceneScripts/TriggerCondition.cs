using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Tells whether what entered a zone has a tag. An empty tag matches nothing.</summary>
public sealed class TriggerCondition(string? tag)
{
    public bool IsMatch(Collider collider) => !string.IsNullOrEmpty(tag) && collider.Tag == tag;

    public void InvokeOnMatch(Collider collider, Action? callback)
    {
        if (IsMatch(collider))
            callback?.Invoke();
    }
}
