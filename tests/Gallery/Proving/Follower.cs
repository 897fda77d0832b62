using System.Numerics;
using Embermoor.Engine;

namespace Gallery.Proving;

/// <summary>Keeps its distance to something, as a camera does.</summary>
public sealed class Follower : Component, ILateUpdate
{
    [Content(Required = true)] private SceneObject _leader = null!;

    private Vector3 _distance;

    public void LateUpdate() => Transform.Position = _leader.Transform.Position + _distance;

    protected override void OnCreated() => _distance = Transform.Position - _leader.Transform.Position;
}
