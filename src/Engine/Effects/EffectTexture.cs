namespace Embermoor.Engine;

/// <summary>
/// What particles, trails, lines and sprites show: one of <see cref="EffectSprite"/>, or <c>White</c>, <c>RangeRing</c>,
/// <c>TargetMark</c>.
/// </summary>
public readonly struct EffectTexture
{
    private static readonly string[] Whole = ["White", "RangeRing", "TargetMark"];
    private static Texture? _sprites, _white, _ring, _mark;

    private readonly int _number;

    private EffectTexture(int number) => _number = number;

    public static implicit operator EffectTexture(EffectSprite sprite) => new((int)sprite);

    public static EffectTexture Parse(string text)
    {
        if (Enum.GetNames<EffectSprite>().Contains(text))
            return Enum.Parse<EffectSprite>(text);

        return Array.IndexOf(Whole, text) is >= 0 and var whole ? new EffectTexture(-1 - whole)
            : throw new FormatException($"one of {string.Join(", ", Enum.GetNames<EffectSprite>().Concat(Whole))}, not \"{text}\"");
    }

    internal void Find(out Texture texture, out float u0, out float v0, out float u1, out float v1)
    {
        if (_number < 0)
        {
            texture = _number switch
            {
                -1 => _white ??= PaintWhite(),
                -2 => _ring ??= EffectTextures.RangeRing(),
                _ => _mark ??= EffectTextures.TargetMark(),
            };
            (u0, v0, u1, v1) = (0, 0, 1, 1);
            return;
        }

        texture = _sprites ??= EffectTextures.Sprites();
        const float cell = 1f / EffectTextures.SpriteColumns;
        (u0, v0) = (_number % EffectTextures.SpriteColumns * cell, _number / EffectTextures.SpriteColumns * cell);
        (u1, v1) = (u0 + cell, v0 + cell);
    }

    private static Texture PaintWhite()
    {
        var texture = new Texture(4, 4);
        texture.Pixels.AsSpan().Fill(255);
        texture.MarkDirty(0, 4);
        return texture;
    }
}
