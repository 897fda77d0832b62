using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Fades scenery that crosses the line from the camera to its subject: the closer to the line, the more transparent.</summary>
internal readonly struct OcclusionFade
{
    private const float MinOpacity = 0.3f, Inside = 0.8f, Outside = 1.3f;

    /// <summary>The line ends short of the subject, or objects behind it would count.</summary>
    private const float Gap = 1;

    private readonly Vector3 _eye, _subject, _segment;
    private readonly bool _isKept;

    public OcclusionFade(Vector3 eye, Vector3? subject)
    {
        _isKept = subject != null;
        _eye = eye;
        _subject = subject is { } at ? at - Vector3.Normalize(at - eye) * Gap : eye;
        _segment = _subject - eye;
    }

    /// <summary>An object's opacity: 1 when it hides nothing.</summary>
    /// <param name="centre">The centre of its bounding sphere, in world space.</param>
    public float Opacity(MeshBatch batch, in Matrix4x4 matrix, Vector3 centre, float radius)
    {
        if (!_isKept || FromSegment(centre, _eye, _segment) > radius * Outside || !Matrix4x4.Invert(matrix, out var toMesh))
            return 1;

        // Measured in the object's normalised space, where it is a unit sphere.
        var size = Vector3.Max(batch.HalfSize, new Vector3(0.05f));
        var eye = (Vector3.Transform(_eye, toMesh) - batch.Centre) / size;
        var subject = (Vector3.Transform(_subject, toMesh) - batch.Centre) / size;
        var share = Math.Clamp((FromSegment(Vector3.Zero, eye, subject - eye) - Inside) / (Outside - Inside), 0, 1);
        return MinOpacity + (1 - MinOpacity) * share;
    }

    private static float FromSegment(Vector3 point, Vector3 from, Vector3 segment) =>
        Vector3.Distance(point, from + segment * Math.Clamp(Vector3.Dot(point - from, segment) / segment.LengthSquared(), 0, 1));
}
