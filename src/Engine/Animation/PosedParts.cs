using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The parts of one figure that clips move, and the way they were made.</summary>
internal sealed class PosedParts
{
    private readonly Transform?[] _parts;
    private readonly PartPose[] _made;
    private readonly bool[] _active;

    /// <summary>Parts that the figure lacks are passed over: not everybody wears a cape.</summary>
    public PosedParts(SceneObject figure, string[] names)
    {
        _parts = Array.ConvertAll(names, name => (name.Length == 0 ? figure : figure.Find(name))?.Transform);
        _made = Array.ConvertAll(_parts, part => part == null ? default : new PartPose { Position = part.LocalPosition, Rotation = part.LocalRotation, Scale = part.LocalScale });
        _active = Array.ConvertAll(_parts, part => part is { Object.Active: true });
    }

    public void Pose(int number, in PartPose pose)
    {
        if (_parts[number] is not { } part)
            return;
        ref readonly var made = ref _made[number];
        part.SetLocal(made.Position + pose.Position, made.Rotation * pose.Rotation, made.Scale * pose.Scale);
    }

    /// <summary>Null leaves it as it was made.</summary>
    public void Show(int number, bool? active)
    {
        if (_parts[number] is { Object.IsDestroyed: false } part)
            part.Object.Active = active ?? _active[number];
    }

    public void Reset()
    {
        for (var i = 0; i < _parts.Length; i++)
            Pose(i, PartPose.Rest);
    }
}
