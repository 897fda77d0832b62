using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>Blocks the input of a window as long as at least one caller needs that.</summary>
public sealed class UIBlocker : Component
{
    [Content(Required = true)] private SceneObject _blockObject = null!;

    private readonly List<object> _blockers = [];

    public bool Blocked => _blockers.Count > 0;

    /// <summary>
    /// Blocks the input until <see cref="Unblock"/> is called. Each call needs its own <see cref="Unblock"/>, even for the same owner.
    /// </summary>
    public void Block(object owner)
    {
        _blockers.Add(owner);
        _blockObject.Active = true;
    }

    public void Unblock(object owner)
    {
        _blockers.Remove(owner);
        _blockObject.Active = Blocked;
    }

    protected override void OnCreated() => _blockObject.Active = Blocked;
}
