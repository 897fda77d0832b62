namespace Embermoor.Engine;

/// <summary>The fonts, text looks and inline images that the interface kit names.</summary>
public static class Fonts
{
    private static readonly Dictionary<string, Font> Known = [];
    private static readonly List<(string Name, VectorImage? Picture)> Sprites = [];
    private static TextLook[] _looks = [];

    /// <summary>For names, numbers and buttons.</summary>
    public static Font Head => Find("Head") ?? throw new InvalidOperationException("The interface kit has no font Head.");

    /// <summary>For sentences.</summary>
    public static Font Body => Find("Body") ?? throw new InvalidOperationException("The interface kit has no font Body.");

    /// <summary>Null when there is no font of that name.</summary>
    public static Font? Find(string name)
    {
        Kit.EnsureLoaded();
        return Known.GetValueOrDefault(name);
    }

    /// <summary>Makes a font known, such as one from a bundle.</summary>
    public static void Add(Font font) => Known[font.Name] = font;

    public static IReadOnlyList<TextLook> Looks
    {
        get
        {
            Kit.EnsureLoaded();
            return _looks;
        }
    }

    /// <summary>An unknown name gives the first look, the one with outline and shadow.</summary>
    public static TextLook Look(string? name)
    {
        Kit.EnsureLoaded();
        foreach (var look in _looks)
        {
            if (look.Name == name)
                return look;
        }

        return _looks[0];
    }

    internal static VectorImage? Sprite(ReadOnlySpan<char> name)
    {
        foreach (var sprite in Sprites)
        {
            if (name.SequenceEqual(sprite.Name))
                return sprite.Picture;
        }

        return null;
    }

    internal static VectorImage? Sprite(int index) => index >= 0 && index < Sprites.Count ? Sprites[index].Picture : null;

    internal static void Take(KitReader style, Func<string, byte[]> fontFile, Func<string, VectorImage?> image)
    {
        Known.Clear();
        foreach (var font in style.Fonts)
            Add(new Font(font.Name, fontFile(font.File)) { LetterSpacing = font.Spacing });
        foreach (var font in style.Fonts)
        {
            Known[font.Name].Bold = font.Bold == null ? null : Known[font.Bold];
            Known[font.Name].Fallbacks = Array.ConvertAll(font.Fallbacks, name => Known[name]);
        }

        _looks = [.. style.Looks];
        Sprites.Clear();
        foreach (var (name, file) in style.TextSprites)
        {
            var found = image(file);
            if (found == null)
                Log.Error($"Texts can't show {name}: there is no picture {file}.");
            Sprites.Add((name, found));
        }
    }
}
