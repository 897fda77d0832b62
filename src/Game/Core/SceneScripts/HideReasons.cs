using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Keeps its object inactive while anybody wants it hidden, so that a level lock and a dungeon don't undo each other.</summary>
public sealed class HideReasons : Component
{
    private readonly HashSet<object> _reasons = [];

    public void Set(object reason, bool isHidden)
    {
        if (isHidden)
            _reasons.Add(reason);
        else
            _reasons.Remove(reason);

        Object.Active = _reasons.Count == 0;
    }
}

public static class HideReasonsExtensions
{
    /// <summary>
    /// Hides or shows an object that more than one component can hide. Use this instead of <see cref="SceneObject.Active"/>.
    /// </summary>
    /// <param name="reason">Usually the caller.</param>
    public static void SetHidden(this SceneObject target, object reason, bool isHidden) =>
        (target.Get<HideReasons>() ?? target.Add<HideReasons>()).Set(reason, isHidden);
}
