using System.Numerics;

namespace Embermoor.Engine;

/// <summary>An object's matrices in the last two simulation frames. Only rendering interpolates between them.</summary>
internal struct InterpolatedMatrix
{
    /// <summary>Anything that moves farther than this within one frame has teleported and is not interpolated.</summary>
    public const float TeleportDistance = 2;

    private Matrix4x4 _before, _now;
    private bool _isKnown, _moves;

    /// <summary>Drops the history, so that the next frame is not interpolated.</summary>
    public void Reset() => _isKnown = _moves = false;

    /// <summary>After each frame.</summary>
    public void Record(in Matrix4x4 matrix)
    {
        if (_isKnown)
        {
            _before = _now;
            _moves = matrix != _before && !IsJump(_before, matrix);
        }

        _now = matrix;
        _isKnown = true;
    }

    /// <param name="blend">0 is the frame before the last one, 1 the last.</param>
    public readonly void At(float blend, out Matrix4x4 matrix) =>
        matrix = _moves && blend < 1 ? Matrix4x4.Lerp(_before, _now, blend) : _now;

    /// <summary>Also true for a rotation so large that interpolating the matrices would shrink the object.</summary>
    private static bool IsJump(in Matrix4x4 from, in Matrix4x4 to) =>
        Vector3.DistanceSquared(from.Translation, to.Translation) > TeleportDistance * TeleportDistance
        || from.M11 * to.M11 + from.M12 * to.M12 + from.M13 * to.M13 <= 0
        || from.M21 * to.M21 + from.M22 * to.M22 + from.M23 * to.M23 <= 0
        || from.M31 * to.M31 + from.M32 * to.M32 + from.M33 * to.M33 <= 0;
}
