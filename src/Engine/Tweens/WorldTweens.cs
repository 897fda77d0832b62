namespace Embermoor.Engine;

/// <summary>Tweens of how world objects look.</summary>
public static class WorldTweens
{
    public static Tween FadeTo(this WorldSprite sprite, float alpha, double seconds) => ValueTween.Of(
        sprite, alpha, seconds, static s => s.Alpha, static (s, v) => s.Alpha = v);

    public static Tween SizeTo(this Camera camera, float size, double seconds) => ValueTween.Of(
        camera, size, seconds, static c => c.Size, static (c, v) => c.Size = v);

    /// <summary>At 1 the model has dissolved completely.</summary>
    public static Tween DissolveTo(this Look look, float dissolve, double seconds) => ValueTween.Of(
        look, dissolve, seconds, static l => l.Dissolve, static (l, v) => l.Dissolve = v);
}
