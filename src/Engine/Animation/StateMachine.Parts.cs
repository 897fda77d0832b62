using System.Numerics;

namespace Embermoor.Engine;

public sealed partial class StateMachine
{
    /// <summary>Plays one clip, or blends several.</summary>
    [Content]
    public sealed class State
    {
        public string Name { get; set; } = "";
        public Clip? Clip { get; set; }

        /// <summary>One or two parameters that select the position between the <see cref="Blends"/>.</summary>
        public List<string> By { get; set; } = [];
        public List<Blend> Blends { get; set; } = [];

        public float Speed { get; set; } = 1;

        /// <summary>A parameter that multiplies the speed.</summary>
        public string SpeedBy { get; set; } = "";

        /// <summary>An underlying state that keeps animating the parts this one leaves alone: legs run while arms shoot.</summary>
        public string Over { get; set; } = "";

        /// <summary>An event at the end of the first pass. It comes in the next frame when the clip is missing.</summary>
        public string End { get; set; } = "";

        /// <summary>Starts at a random phase, so that a crowd does not march in step.</summary>
        public bool Scatter { get; set; }

        internal State? Below { get; set; }
        internal int SpeedParameter { get; set; }
        internal int[] ByParameters { get; set; } = [];
        internal Transition[] Transitions { get; set; } = [];
        internal bool Loops => Blends.Count > 0 && Blends[0].Clip is { Loop: true };
    }

    /// <summary>A clip and the parameter values at which it has full weight: one number for one parameter, two for two.</summary>
    [Content]
    public sealed class Blend
    {
        public Clip? Clip { get; set; }
        public float At { get; set; }
        public Vector2 Point { get; set; }

        /// <summary>For each part of the clip, its index among the parts of the machine.</summary>
        internal int[] Places { get; set; } = [];
    }

    [Content]
    public sealed class Swap
    {
        [Content(Required = true)] public Clip? Clip { get; set; }
        [Content(Required = true)] public Clip? With { get; set; }
    }

    [Content]
    public sealed class Transition
    {
        /// <summary>The source states; empty for any state.</summary>
        public List<string> From { get; set; } = [];
        public string To { get; set; } = "";

        /// <summary>All must hold: <c>is_dead, !can_shoot, move_speed > 0.1</c>.</summary>
        public List<Condition> When { get; set; } = [];

        /// <summary>The length of the cross-fade, in seconds.</summary>
        public float Time { get; set; } = 0.12f;

        /// <summary>Only when the clip has been played to its end.</summary>
        public bool AtEnd { get; set; }

        internal State Target { get; set; } = null!;
        internal Check[] Conditions { get; set; } = [];
        internal bool UsesTrigger => Array.Exists(Conditions, c => c.IsTrigger);
    }

    public readonly record struct Condition(string Parameter, char Sign, float Value)
    {
        private static readonly char[] Signs = ['<', '>', '='];

        /// <summary>Reads <c>name</c>, <c>!name</c>, <c>name &lt; 2</c>, <c>name > 2</c> or <c>name = 2</c>.</summary>
        public static Condition Parse(string text)
        {
            text = text.Trim();
            var sign = text.IndexOfAny(Signs);
            if (sign > 0)
            {
                return ContentValues.TryReadNumbers([text[(sign + 1)..]], out var numbers)
                    ? new Condition(text[..sign].Trim(), text[sign], numbers[0])
                    : throw new FormatException($"a condition like is_dead, !is_dead or move_speed > 0.1, not \"{text}\"");
            }

            return text.StartsWith('!') ? new Condition(text[1..], '<', 0.5f) : new Condition(text, '>', 0.5f);
        }

        internal bool Holds(float value) => Sign switch
        {
            '<' => value < Value,
            '>' => value > Value,
            _ => MathF.Abs(value - Value) < 1e-4f,
        };
    }

    internal readonly record struct Check(int Parameter, bool IsTrigger, Condition Condition);
}
