using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The line from the eye to what must stay in sight. Scenery across it becomes transparent, the more the nearer it comes.</summary>
internal readonly struct OcclusionFade
{
    private const float Least = 0.3f, Inside = 0.8f, Outside = 1.3f;

    /// <summary>It ends before the subject, or what stands behind him would count.</summary>
    private const float Gap = 1;

    private readonly Vector3 _eye, _subject, _way;
    private readonly bool _isKept;

    public OcclusionFade(Vector3 eye, Vector3? subject)
    {
        _isKept = subject != null;
        _eye = eye;
        _subject = subject is { } at ? at - Vector3.Normalize(at - eye) * Gap : eye;
        _way = _subject - eye;
    }

    /// <summary>What is left of a thing: 1 when it hides nothing.</summary>
    /// <param name="centre">Of the ball around it, in the world.</param>
    public float Opacity(MeshBatch batch, in Matrix4x4 place, Vector3 centre, float radius)
    {
        if (!_isKept || FromSegment(centre, _eye, _way) > radius * Outside || !Matrix4x4.Invert(place, out var toMesh))
            return 1;

        // Measured in the thing's own lengths, in which it is a ball of radius 1.
        var size = Vector3.Max(batch.HalfSize, new Vector3(0.05f));
        var eye = (Vector3.Transform(_eye, toMesh) - batch.Centre) / size;
        var subject = (Vector3.Transform(_subject, toMesh) - batch.Centre) / size;
        var share = Math.Clamp((FromSegment(Vector3.Zero, eye, subject - eye) - Inside) / (Outside - Inside), 0, 1);
        return Least + (1 - Least) * share;
    }

    private static float FromSegment(Vector3 point, Vector3 from, Vector3 way) =>
        Vector3.Distance(point, from + way * Math.Clamp(Vector3.Dot(point - from, way) / way.LengthSquared(), 0, 1));
}
