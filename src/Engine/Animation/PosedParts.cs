using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The animated parts of one character or window, and their rest poses.</summary>
internal sealed class PosedParts
{
    private readonly Transform?[] _parts;
    private readonly PartPose[] _made;
    private readonly (bool Active, float Alpha)[] _shown;

    /// <summary>Parts that the model lacks are skipped: not every character has a cape.</summary>
    public PosedParts(SceneObject root, string[] names)
    {
        _parts = Array.ConvertAll(names, name => (name.Length == 0 ? root : root.Find(name))?.Transform);
        _made = Array.ConvertAll(_parts, part => part == null
            ? default
            : new PartPose { Position = PositionOf(part), Rotation = part.LocalRotation, Scale = part.LocalScale });
        _shown = Array.ConvertAll(_parts, part => part == null ? default : (part.Object.Active, AlphaOf(part.Object)));
    }

    public void Pose(int number, in PartPose pose)
    {
        if (_parts[number] is not { } part)
            return;

        ref readonly var made = ref _made[number];
        if (part is not Rectangle rectangle)
        {
            part.SetLocal(made.Position + pose.Position, made.Rotation * pose.Rotation, made.Scale * pose.Scale);
            return;
        }

        var position = made.Position + pose.Position;
        rectangle.AnchoredPosition = new Vector2(position.X, position.Y);
        rectangle.LocalRotation = made.Rotation * pose.Rotation;
        rectangle.LocalScale = made.Scale * pose.Scale;
    }

    /// <summary>Null restores the authored state.</summary>
    public void Show(int number, bool? active, float? alpha)
    {
        if (_parts[number] is not { Object: { IsDestroyed: false } o })
            return;

        o.Active = active ?? _shown[number].Active;
        var all = alpha ?? _shown[number].Alpha;
        if (o.Get<Group>() is { } group)
            group.Alpha = all;
        else if (o.Get<Graphic>() is { } graphic)
            graphic.Alpha = all;
        else if (o.Get<WorldSprite>() is { } sprite)
            sprite.Alpha = all;
    }

    public void Reset()
    {
        for (var i = 0; i < _parts.Length; i++)
            Pose(i, PartPose.Rest);
    }

    /// <summary>Interface parts use their anchored position, since the anchor may move later.</summary>
    private static Vector3 PositionOf(Transform part) =>
        part is Rectangle rectangle ? new Vector3(rectangle.AnchoredPosition, 0) : part.LocalPosition;

    private static float AlphaOf(SceneObject o) => o.Get<Group>()?.Alpha ?? o.Get<Graphic>()?.Alpha ?? o.Get<WorldSprite>()?.Alpha ?? 1;
}
