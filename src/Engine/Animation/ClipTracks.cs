using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A part's offset from its rest pose.</summary>
internal struct PartPose
{
    public static readonly PartPose Rest = new() { Rotation = Quaternion.Identity, Scale = Vector3.One };

    public Quaternion Rotation;
    public Vector3 Position;
    public Vector3 Scale;

    public static void Lerp(in PartPose a, in PartPose b, float t, out PartPose result)
    {
        var (from, to) = (a.Rotation.AsVector4(), b.Rotation.AsVector4());
        var turn = from * (1 - t) + to * (Vector4.Dot(from, to) < 0 ? -t : t);
        result.Rotation = (turn / turn.Length()).AsQuaternion();
        result.Position = a.Position + (b.Position - a.Position) * t;
        result.Scale = a.Scale + (b.Scale - a.Scale) * t;
    }
}

/// <summary>A clip's poses, baked at even intervals: playback interpolates two of them and needs no trigonometry.</summary>
internal sealed class ClipTracks
{
    private readonly PartPose[] _poses;
    private readonly int _steps;

    public ClipTracks(Clip clip)
    {
        Parts = [.. clip.Motions.Select(m => m.Part).Concat(clip.Waves.Select(w => w.Part)).Distinct()];
        _steps = Math.Max(1, (int)MathF.Ceiling(clip.Length * Clock.Rate));
        _poses = new PartPose[(_steps + 1) * Parts.Length];
        for (var step = 0; step <= _steps; step++)
        {
            for (var part = 0; part < Parts.Length; part++)
                _poses[step * Parts.Length + part] = PoseAt(clip, Parts[part], step / (float)_steps);
        }

        Switches = [.. clip.Motions.Where(m => m.Active != null || m.Alpha != null)];
    }

    public string[] Parts { get; }

    /// <summary>The tracks that show and hide parts.</summary>
    public Clip.Motion[] Switches { get; }

    /// <summary>The poses before and after a phase between 0 and 1, and the interpolation factor between them.</summary>
    public float Find(float phase, out ReadOnlySpan<PartPose> before, out ReadOnlySpan<PartPose> after)
    {
        var at = Math.Clamp(phase, 0, 1) * _steps;
        var step = Math.Min((int)at, _steps - 1);
        before = _poses.AsSpan(step * Parts.Length, Parts.Length);
        after = _poses.AsSpan((step + 1) * Parts.Length, Parts.Length);
        return at - step;
    }

    private static PartPose PoseAt(Clip clip, string part, float phase)
    {
        var (position, angles, scale) = (Vector3.Zero, Vector3.Zero, Vector3.One);
        var time = phase * clip.Length;
        foreach (var motion in clip.Motions)
        {
            if (motion.Part != part)
                continue;

            position += motion.Position?.At(time) ?? default;
            angles += motion.Rotation?.At(time) ?? default;
            scale *= motion.Scale?.At(time) ?? Vector3.One;
        }

        foreach (var wave in clip.Waves)
        {
            if (wave.Part != part)
                continue;

            var swing = wave.At(phase);
            position += wave.Position * swing;
            angles += wave.Rotation * swing;
            scale *= Vector3.One + wave.Scale * swing;
        }

        return new PartPose { Position = position, Rotation = Rotations.FromAngles(angles), Scale = scale };
    }
}
