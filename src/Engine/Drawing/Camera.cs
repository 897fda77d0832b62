using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A ray: its origin and its normalised direction.</summary>
public readonly record struct ViewRay(Vector3 From, Vector3 Direction)
{
    /// <summary>Where it meets the ground, or null when it never does.</summary>
    public Vector3? OnGround => Direction.Y * From.Y < 0 ? From - Direction * (From.Y / Direction.Y) : null;
}

/// <summary>Renders the world along its forward direction. All screen positions are in screen units.</summary>
public sealed class Camera : Component
{
    private InterpolatedMatrix _matrix;
    private View _view;
    private Matrix4x4 _viewWorld;
    private Vector4 _viewArea, _viewSizes;
    private Vector3 _viewDepth;

    /// <summary>The vertical field of view, in degrees.</summary>
    public float FieldOfView { get; set; } = 44;

    /// <summary>Orthographic projection; <see cref="Size"/> is then half the height of the view.</summary>
    public bool Orthographic { get; set; }
    public float Size { get; set; } = 5;

    /// <summary>For a perspective camera: the size at which the field of view is as given. Half
    /// of it shows half as much. 0: the size changes nothing.</summary>
    public float FullSize { get; set; }

    public float Near { get; set; } = 1;
    public float Far { get; set; } = 80;

    /// <summary>The position that must stay visible. Scenery in front of it turns transparent.</summary>
    [Content(ByCodeOnly = true)]
    public Vector3? Subject { get; set; }

    /// <summary>The layers of objects that it sees.</summary>
    public LayerMask Mask { get; set; } = LayerMask.All;

    /// <summary>The first camera renders the world; further ones are drawn over it, each with its own depth.</summary>
    public int Order { get; set; }

    /// <summary>When clear, the first camera uses the atmosphere's backdrop, and further ones keep what is already drawn.</summary>
    public Colour Background { get; set; } = Colour.Clear;

    /// <summary>The viewport: left, bottom, width and height, as fractions of the screen.</summary>
    public Vector4 Area { get; set; } = new(0, 0, 1, 1);

    /// <summary>The camera that shows the world, or null.</summary>
    public static Camera? Main => Runtime.Current.DrawSources.Cameras is [var first, ..] ? first : null;

    /// <summary>Kept while nothing changes, since every health bar asks in every frame.</summary>
    internal ref readonly View View
    {
        get
        {
            var (sizes, depth) = (new Vector4(FieldOfView, Size, FullSize, Screen.Width), new Vector3(Near, Far, Orthographic ? 1 : 0));
            if (Transform.World != _viewWorld || Area != _viewArea || sizes != _viewSizes || depth != _viewDepth)
                RebuildView(sizes, depth);
            return ref _view;
        }
    }

    /// <summary>Interpolated between the last two simulation frames.</summary>
    internal View ViewAt(float blend)
    {
        _matrix.At(blend, out var matrix);
        return new View(this, matrix.Translation, Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(matrix)), Screen.Width);
    }

    internal void RecordTransform() =>
        _matrix.Record(Matrix4x4.CreateFromQuaternion(Transform.Rotation) with { Translation = Transform.Position });

    /// <summary>Where a point of the world is on the screen.</summary>
    public Vector2 ToScreen(Vector3 point)
    {
        var p = Vector4.Transform(point, View.Clip);
        var position = new Vector2(p.X, p.Y) / MathF.Max(MathF.Abs(p.W), 1e-5f);
        return (new Vector2(Area.X, Area.Y) + (position + Vector2.One) / 2 * new Vector2(Area.Z, Area.W)) * Screen.Size;
    }

    /// <summary>Whether any of a ball is on the screen.</summary>
    public bool Sees(Vector3 centre, float radius) => View.Sees(centre, radius);

    /// <summary>From the eye through a point of the screen.</summary>
    public ViewRay RayThrough(Vector2 screen)
    {
        var view = View;
        var position = (
            (screen / Screen.Size - new Vector2(Area.X, Area.Y)) / new Vector2(Area.Z, Area.W) * 2 - Vector2.One) * view.HalfSize;
        var aside = view.Point.Right * position.X + view.Point.Up * position.Y;
        return Orthographic
            ? new ViewRay(view.Point.Eye + aside, view.Point.Forward)
            : new ViewRay(view.Point.Eye, Vector3.Normalize(view.Point.Forward + aside));
    }

    private protected override void EngineEnabled()
    {
        var cameras = Runtime.Current.DrawSources.Cameras;
        var at = cameras.FindIndex(c => c.Order > Order);
        cameras.Insert(at < 0 ? cameras.Count : at, this);
        _matrix.Reset();
        RecordTransform();
    }

    private protected override void EngineDisabled() => Runtime.Current.DrawSources.Cameras.Remove(this);

    private void RebuildView(Vector4 sizes, Vector3 depth)
    {
        (_viewWorld, _viewArea, _viewSizes, _viewDepth) = (Transform.World, Area, sizes, depth);
        _view = new View(this, Transform.Position, Transform.Rotation, Screen.Width);
    }
}
