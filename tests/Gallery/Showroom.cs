using System.Numerics;
using Embermoor.Engine;

namespace Gallery;

/// <summary>A stage for one model or effect at a time.</summary>
public sealed class Showroom : Component, IUpdate
{
    public const string Scene = "Showroom";

    private const float DegreesPerSecond = 24;
    private static readonly Vector3 FromAbove = new(48, 0, 0);

    private readonly List<SceneObject> _shown = [];
    private float _yaw;

    public void Show(Template template)
    {
        Clear();
        var shown = Add(template, Vector3.Zero);
        // Characters face the camera, which looks north.
        _yaw = shown.GetInChildren<MeshPart>() is { Line: true } ? 155 : 0;
        Turn(shown);
        var (centre, radius) = Ball(shown);
        var turn = Rotations.FromAngles(FromAbove);
        Camera.Main!.Transform.SetPositionAndRotation(centre - Vector3.Transform(Vector3.UnitZ, turn) * radius * 2.5f, turn);
    }

    public SceneObject Add(Template template, Vector3 at)
    {
        var copy = GalleryItem.ShowBare(template.Root, at);
        copy.Active = true;
        copy.Get<Particles>()?.Play();
        _shown.Add(copy);
        return copy;
    }

    public void Clear()
    {
        _shown.ForEach(shown => shown.Destroy());
        _shown.Clear();
    }

    public void Update()
    {
        _yaw += DegreesPerSecond * Time.Delta;
        foreach (var shown in _shown)
        {
            Turn(shown);
            if (shown.Get<Particles>() is { IsPlaying: false } effect)
                effect.Play();
        }
    }

    private void Turn(SceneObject shown) => shown.Transform.Rotation = Rotations.FromAngles(new Vector3(0, _yaw, 0));

    /// <summary>The bounds of everything visible; effects need extra room.</summary>
    private static (Vector3 Middle, float Radius) Ball(SceneObject shown)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var part in shown.GetAllInChildren<MeshPart>())
        {
            if (part.Kind?.Mesh.Data is { } mesh)
            {
                foreach (var corner in (ReadOnlySpan<Vector3>)[mesh.Low, mesh.High])
                {
                    var position = Vector3.Transform(corner, part.Transform.World);
                    (low, high) = (Vector3.Min(low, position), Vector3.Max(high, position));
                }
            }
        }

        return low.X > high.X ? (new Vector3(0, 0.5f, 0), 5) : ((low + high) / 2, MathF.Max(0.3f, (high - low).Length() / 2));
    }
}
