using System.Numerics;

namespace Embermoor.Engine;

/// <summary>An object's position, rotation and scale. Reads are up to date immediately after any write to it or its parents.</summary>
/// <remarks>x right, y up, z away from the viewer. Positive yaw turns z toward x. Angles are in degrees, about z, then x, then y.</remarks>
public class Transform
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _world;

    // All descendants of a stale transform are stale too, so marking stops at the first one that already is.
    private bool _stale = true;

    // Whether any direct child may be up to date. Models whose transforms nobody reads are skipped.
    private bool _freshBelow;

    // The children whose placement has ever been read, as a linked list. The others have been stale all along.
    private Transform? _firstRead, _nextRead;
    private bool _isRead;

    // A root at the origin, such as a pool's container: below it, local space is world space.
    private bool _isOrigin = true;

    private Action? _watchers;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }

    public Transform? Parent
    {
        get;
        internal set
        {
            if (_isRead)
                field!.RemoveRead(this);
            field = value;
            LocalChanged();
        }
    }

    private Transform? PlacingParent => Parent is { _isOrigin: false } parent ? parent : null;

    /// <summary>Tells about every change of the world placement, once until the placement has been read again.</summary>
    internal void Watch(Action watcher) => _watchers += watcher;

    public virtual Vector3 LocalPosition
    {
        get => _position;
        set { _position = value; PlacementWritten(); }
    }

    public Quaternion LocalRotation
    {
        get => _rotation;
        set { _rotation = value; PlacementWritten(); }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set { _scale = value; PlacementWritten(); }
    }

    public Vector3 LocalAngles
    {
        get => Rotations.ToAngles(_rotation);
        set => LocalRotation = Rotations.FromAngles(value);
    }

    /// <summary>From local to world space.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            if (_stale)
                Settle();
            return ref _world;
        }
    }

    public Vector3 Position
    {
        get => PlacingParent == null ? LocalPosition : World.Translation;
        set => LocalPosition = PlacingParent is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => PlacingParent is { } parent ? Quaternion.Normalize(parent.RotationProduct() * _rotation) : _rotation;
        set => LocalRotation = PlacingParent is { } parent
            ? Quaternion.Normalize(Quaternion.Conjugate(parent.RotationProduct()) * value)
            : value;
    }

    public Vector3 Angles
    {
        get => Rotations.ToAngles(Rotation);
        set => Rotation = Rotations.FromAngles(value);
    }

    /// <summary>The world scale along the local axes.</summary>
    public Vector3 Scale
    {
        get
        {
            if (Parent == null)
                return _scale;

            ref readonly var m = ref World;
            return new Vector3(Row(m.M11, m.M12, m.M13), Row(m.M21, m.M22, m.M23), Row(m.M31, m.M32, m.M33));
        }
    }

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Rotations.LookAlong(value, Rotation);
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(world, inverse) : world - World.Translation;

    /// <summary>Sets world position and rotation together.</summary>
    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        Rotation = rotation;
        Position = position;
    }

    internal void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        (_position, _rotation, _scale) = (position, rotation, scale);
        LocalChanged();
    }

    internal virtual void CopyLocalFrom(Transform other)
    {
        _position = other._position;
        _rotation = other._rotation;
        _scale = other._scale;
        LocalChanged();
    }

    internal void KeepWorldPlacement(in Matrix4x4 world)
    {
        var local = world;
        if (Parent is { } parent && Matrix4x4.Invert(parent.World, out var inverse))
            local = world * inverse;
        if (Matrix4x4.Decompose(local, out var scale, out var rotation, out var position))
            (_scale, _rotation) = (scale, rotation);
        LocalPosition = position;
        PlacementWritten();
    }

    /// <summary>The local values were changed, not only those of a parent.</summary>
    protected virtual void PlacementWritten() => LocalChanged();

    protected internal void MarkStale()
    {
        if (_stale)
            return;

        _stale = true;
        _watchers?.Invoke();
        if (!_freshBelow)
            return;

        _freshBelow = false;
        for (var child = _firstRead; child != null; child = child._nextRead)
            child.MarkStale();
    }

    /// <summary>The matrix from local space to the parent's.</summary>
    internal Matrix4x4 LocalMatrix()
    {
        var m = Matrix4x4.CreateFromQuaternion(_rotation);
        (m.M11, m.M12, m.M13) = (m.M11 * _scale.X, m.M12 * _scale.X, m.M13 * _scale.X);
        (m.M21, m.M22, m.M23) = (m.M21 * _scale.Y, m.M22 * _scale.Y, m.M23 * _scale.Y);
        (m.M31, m.M32, m.M33) = (m.M31 * _scale.Z, m.M32 * _scale.Z, m.M33 * _scale.Z);
        m.Translation = LocalPosition;
        return m;
    }

    private void LocalChanged()
    {
        _isOrigin = Parent == null && LocalPosition == Vector3.Zero && _rotation.IsIdentity && _scale == Vector3.One;
        MarkStale();
    }

    private void RemoveRead(Transform child)
    {
        ref var link = ref _firstRead;
        while (link != child)
            link = ref link!._nextRead;
        link = child._nextRead;
        (child._nextRead, child._isRead) = (null, false);
    }

    private Quaternion RotationProduct()
    {
        var rotation = _rotation;
        for (var above = Parent; above != null; above = above.Parent)
        {
            if (!above._rotation.IsIdentity)
                rotation = above._rotation * rotation;
        }

        return rotation;
    }

    private void Settle()
    {
        _world = LocalMatrix();
        if (Parent is { } parent)
        {
            ref readonly var above = ref parent.World;
            if (!parent._isOrigin)
                _world *= above;
            parent._freshBelow = true;
            if (!_isRead)
                (_nextRead, parent._firstRead, _isRead) = (parent._firstRead, this, true);
        }

        _stale = false;
    }

    private static float Row(float x, float y, float z) => MathF.Sqrt(x * x + y * y + z * z);
}
