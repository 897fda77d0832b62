using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Keeps its object looking in one direction of the world, however its parent turns.</summary>
public sealed class LockRotation : Component, ILateUpdate
{
    [Content] private Vector3 _lockRotation = -Vector3.UnitZ;

    public void LateUpdate() => Transform.Forward = _lockRotation;
}
