using System.Globalization;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors;

public enum AnimatorType { Int, Float, Bool, Trigger }

/// <summary>
/// A parameter of an animator's state machine, with its value. Content writes <c>move_speed 1</c>, <c>is_boost true</c>, or a trigger's
/// name alone.
/// </summary>
public readonly record struct AnimatorParameter
{
    private readonly float _value;

    private AnimatorParameter(string key, AnimatorType type, float value) => (Key, Type, _value) = (key, type, value);

    public AnimatorParameter(string key) : this(key, AnimatorType.Trigger, 1) { }
    public AnimatorParameter(string key, bool value) : this(key, AnimatorType.Bool, value ? 1 : 0) { }
    public AnimatorParameter(string key, int value) : this(key, AnimatorType.Int, value) { }
    public AnimatorParameter(string key, float value) : this(key, AnimatorType.Float, value) { }

    public string Key { get; }
    public AnimatorType Type { get; }
    public float FloatValue => Type == AnimatorType.Float ? _value : 0;
    public int IntValue => Type == AnimatorType.Int ? (int)_value : 0;
    public bool BoolValue => Type == AnimatorType.Bool && _value != 0;

    public void ApplyTo(Animator animator)
    {
        if (Type == AnimatorType.Trigger)
            animator.SetTrigger(Key);
        else
            animator.Set(Key, _value);
    }

    public static AnimatorParameter Parse(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [var key] => new AnimatorParameter(key),
        [var key, "true" or "false"] and [_, var flag] => new AnimatorParameter(key, flag == "true"),
        [var key, var number] when int.TryParse(
            number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole) => new AnimatorParameter(key, whole),
        [var key, var number] when float.TryParse(
            number, NumberStyles.Float, CultureInfo.InvariantCulture, out var part) => new AnimatorParameter(key, part),
        _ => throw new FormatException($"a parameter and its value, not \"{text}\""),
    };
}
