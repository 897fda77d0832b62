namespace Embermoor.Engine;

/// <summary>A piece of the kit as written in the style file.</summary>
internal sealed class KitDescription(KitColours kit)
{
    private readonly Dictionary<string, KitColours> _states = [];

    /// <summary>Only a base for other pieces; its colours may be undefined.</summary>
    public bool IsAbstract { get; init; }

    /// <summary>Slow to paint, so it is painted ahead of its first use.</summary>
    public bool IsEarly { get; set; }
    public KitShape Shape { get; set; }
    public float Notch { get; set; }

    /// <summary>What lies this far from the left or right end keeps its size, the rest is stretched. 0: always painted whole.</summary>
    public float Border { get; set; }
    public float Width { get; set; } = 100;
    public float Height { get; set; } = 100;
    public List<KitLayer> Layers { get; } = [];
    public KitColours Colours { get; } = new(kit);

    public IEnumerable<string> States => _states.Keys.Union(Layers.Select(l => l.OnlyIn ?? l.NotIn).OfType<string>());

    public KitColours State(string name) => _states.TryGetValue(name, out var colours) ? colours : _states[name] = new KitColours(Colours);
    public KitColours ColoursIn(string state) => _states.GetValueOrDefault(state) ?? Colours;

    public void BuildOn(KitDescription other)
    {
        (IsEarly, Shape, Notch, Border, Width, Height) = (other.IsEarly, other.Shape, other.Notch, other.Border, other.Width, other.Height);
        Layers.AddRange(other.Layers);
        Colours.TakeFrom(other.Colours);
        foreach (var (name, colours) in other._states)
            State(name).TakeFrom(colours);
    }
}
