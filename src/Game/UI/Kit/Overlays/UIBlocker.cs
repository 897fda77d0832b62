using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>Takes the touches of a window as long as anybody wants it to.</summary>
public sealed class UIBlocker : Component
{
    [Content(Required = true)] private SceneObject _blockObject = null!;

    private readonly List<object> _blockers = [];

    public bool Blocked => _blockers.Count > 0;

    /// <summary>Who blocks twice has to unblock twice.</summary>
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
