using System.Numerics;

namespace Embermoor.Engine;

public sealed partial class Clip
{
    /// <summary>A part's keyframed track. Several motions and waves of one part add up.</summary>
    [Content]
    public sealed class Motion
    {
        /// <summary>The name of an object below the one that plays the clip; empty for that one itself.</summary>
        public string Part { get; set; } = "";

        public Keyframes? Position { get; set; }
        public Keyframes? Rotation { get; set; }

        /// <summary>Multiplies the part's own size.</summary>
        public Keyframes? Scale { get; set; }

        /// <summary>1 shows the part, 0 hides it.</summary>
        public Keyframes? Active { get; set; }

        public Keyframes? Alpha { get; set; }
    }

    /// <summary>A periodic motion that needs no keyframes: walking, breathing, hovering.</summary>
    [Content]
    public sealed class Wave
    {
        public string Part { get; set; } = "";

        /// <summary>The amplitude.</summary>
        public Vector3 Position { get; set; }
        public Vector3 Rotation { get; set; }
        public Vector3 Scale { get; set; }

        /// <summary>Cycles per pass; whole numbers loop seamlessly.</summary>
        public float Times { get; set; } = 1;

        /// <summary>The phase offset, as a fraction of a cycle: 0.25 starts at the peak.</summary>
        public float Shift { get; set; }

        public WaveShape Shape { get; set; }

        internal float At(float phase)
        {
            var swing = Times * phase + Shift;
            return Shape == WaveShape.Hop ? MathF.Abs(MathF.Sin(swing * MathF.PI)) : MathF.Sin(swing * MathF.Tau);
        }
    }

    /// <summary>An animation event: a shot, a footstep, the end of a fall.</summary>
    [Content]
    public sealed class Cue
    {
        public float At { get; set; }
        public string Name { get; set; } = "";
        public string Text { get; set; } = "";
    }
}

public enum WaveShape
{
    /// <summary>To both sides.</summary>
    Swing,

    /// <summary>To one side only, hard on the ground and soft at the top.</summary>
    Hop,
}

/// <summary>Receives the cues of clips that are played on its object or below.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, string text);
}
