using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Charts;

/// <summary>The colours and symbols of a chapter's map. The shapes on it come from the chapter itself.</summary>
public sealed class ChartStyle : Asset
{
    /// <summary>The colour of the ground that can't be walked on.</summary>
    public Colour Wilds { get; set; }
    public Colour Clearing { get; set; }
    public Colour Hub { get; set; }
    public Colour Ink { get; set; }
    public Colour Trail { get; set; }
    public Colour TrailDashes { get; set; }
    public Colour Liquid { get; set; }
    public Colour Shore { get; set; }
    public Colour Planks { get; set; }
    public Colour Fog { get; set; }

    /// <summary>Symbols along the edge of the clearings.</summary>
    public List<ChartSymbol> Thicket { get; set; } = [];

    /// <summary>Symbols far away from all clearings.</summary>
    public List<ChartSymbol> Distance { get; set; } = [];

    [Content(Required = true)] public ChartSymbol Tuft { get; set; } = null!;
    [Content(Required = true)] public ChartSymbol Ripple { get; set; } = null!;

    public List<ChartArea> Areas { get; set; } = [];
    public List<ChartLandmark> Landmarks { get; set; } = [];

    /// <summary>The style of a chapter's chart. A chapter without its own style gets the default one.</summary>
    public static ChartStyle Of(string chapterId) => Content.Load<ChartStyle>($"Chart_{chapterId}") ?? Content.Load<ChartStyle>("Chart")!;
}

/// <summary>A room of the chapter that has its name and its own colour on the chart.</summary>
[Content]
public sealed class ChartArea
{
    [Content(Required = true)] public string Room { get; set; } = "";
    [Content(Required = true)] public Colour Colour { get; set; }

    /// <summary>The symbols that stand for the room's obstacles on the chart.</summary>
    public List<ChartSymbol> Symbols { get; set; } = [];
}

/// <summary>A symbol that the chart shows wherever the chapter has an object with one of the given names.</summary>
[Content]
public sealed class ChartLandmark
{
    [Content(Required = true)] public List<string> Objects { get; set; } = [];
    [Content(Required = true)] public ChartSymbol Symbol { get; set; } = null!;
    public float Scale { get; set; } = 1;
}

/// <summary>A small drawing for the chart, in screen units with y pointing down. Its foot is at the origin.</summary>
public sealed class ChartSymbol : Asset
{
    public List<ChartShape> Shapes { get; set; } = [];
}

[Content]
public sealed class ChartShape
{
    /// <summary>The path data, in the syntax of SVG.</summary>
    [Content(Required = true)] public string Path { get; set; } = "";
    public Colour? Fill { get; set; }
    public Colour? Line { get; set; }
}
