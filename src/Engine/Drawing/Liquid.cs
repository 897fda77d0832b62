namespace Embermoor.Engine;

public enum LiquidKind { Water, Ice, Fire }

/// <summary>The water, ice or fire of a ground, under its paths and paving. It is only a look: clearings say where one walks.</summary>
[Content]
public sealed class Liquid
{
    public LiquidKind Kind { get; set; }

    /// <summary>Deep water, black ice, the crust on fire.</summary>
    public Colour Dark { get; set; } = Colour.FromBits(0x102A34FF);

    /// <summary>Shallows, frost, the glow of fire.</summary>
    public Colour Light { get; set; } = Colour.FromBits(0x2E626AFF);

    /// <summary>Floods all outside the clearings but a bank this wide, and wider in places. Without it there are only the pools.</summary>
    public float? Beyond { get; set; }

    /// <summary>Lakes and rivers, within the clearings or outside.</summary>
    public List<GroundPatch> Pools { get; set; } = [];

    /// <summary>What stays dry though nobody walks there.</summary>
    public List<GroundPatch> Islands { get; set; } = [];
}
