using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Tweens of how world objects look.</summary>
public static class WorldTweens
{
    public static Tween FadeTo(this WorldSprite sprite, float alpha, double seconds) => ValueTween.Of(sprite, alpha, seconds, static s => s.Alpha, static (s, v) => s.Alpha = v);

    public static Tween ColourTo(this WorldSprite sprite, Colour colour, double seconds) =>
        ValueTween.Of(sprite, colour, seconds, static s => s.Colour, static (s, v) => s.Colour = v);

    public static Tween SizeTo(this Camera camera, float size, double seconds) => ValueTween.Of(camera, size, seconds, static c => c.Size, static (c, v) => c.Size = v);

    /// <summary>From 1, all white, back to 0: a hit.</summary>
    public static Tween FlashTo(this Look look, float flash, double seconds) => ValueTween.Of(look, flash, seconds, static l => l.Flash, static (l, v) => l.Flash = v);

    /// <summary>At 1 the model has dissolved completely.</summary>
    public static Tween DissolveTo(this Look look, float dissolve, double seconds) => ValueTween.Of(look, dissolve, seconds, static l => l.Dissolve, static (l, v) => l.Dissolve = v);

    /// <summary>Changes a named number of a material.</summary>
    public static Tween NumberTo(this Material material, string name, float value, double seconds, IDestroyable? owner = null) =>
        new ValueTween<Material>(material, owner, new Vector4(value), seconds, m => new Vector4(m.GetFloat(name)), (m, v) => m.Set(name, v.X));
}
