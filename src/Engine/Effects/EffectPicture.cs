namespace Embermoor.Engine;

/// <summary>
/// What particles, trails, lines and sprites show: one of <see cref="EffectSprite"/>, or <c>White</c>, <c>RangeRing</c>,
/// <c>TargetMark</c>.
/// </summary>
public readonly struct EffectPicture
{
    private static readonly string[] Whole = ["White", "RangeRing", "TargetMark"];
    private static Texture? _sprites, _white, _ring, _mark;

    private readonly int _number;

    private EffectPicture(int number) => _number = number;

    public static implicit operator EffectPicture(EffectSprite sprite) => new((int)sprite);

    public static EffectPicture Parse(string text)
    {
        if (Enum.GetNames<EffectSprite>().Contains(text))
            return Enum.Parse<EffectSprite>(text);
        return Array.IndexOf(Whole, text) is >= 0 and var whole ? new EffectPicture(-1 - whole)
            : throw new FormatException($"one of {string.Join(", ", Enum.GetNames<EffectSprite>().Concat(Whole))}, not \"{text}\"");
    }

    internal void Find(out Texture texture, out float u0, out float v0, out float u1, out float v1)
    {
        if (_number < 0)
        {
            texture = _number switch
            {
                -1 => _white ??= PaintWhite(),
                -2 => _ring ??= EffectPictures.RangeRing(),
                _ => _mark ??= EffectPictures.TargetMark(),
            };
            (u0, v0, u1, v1) = (0, 0, 1, 1);
            return;
        }
        texture = _sprites ??= EffectPictures.Sprites();
        const float cell = 1f / EffectPictures.SpriteColumns;
        (u0, v0) = (_number % EffectPictures.SpriteColumns * cell, _number / EffectPictures.SpriteColumns * cell);
        (u1, v1) = (u0 + cell, v0 + cell);
    }

    private static Texture PaintWhite()
    {
        var texture = new Texture(4, 4);
        texture.Pixels.AsSpan().Fill(255);
        texture.Touch(0, 0, 4, 4);
        return texture;
    }
}
