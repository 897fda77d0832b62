namespace Embermoor.Engine;

/// <summary>Gives names to colours for all parts at and below its object: <c>coat #DCE0EA, cape #B22438</c>.</summary>
public sealed class Palette : Component
{
    public string Colours
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (IsLive)
                MeshPart.JoinBelow(Object);
        }
    } = "";

    /// <summary>Overrides some colours; the others stay.</summary>
    public string Changes
    {
        set
        {
            var colours = Entries(Colours);
            foreach (var (name, colour) in Entries(value))
                colours[name] = colour;
            Colours = string.Join(", ", colours.Select(entry => $"{entry.Key} {entry.Value}"));
        }
    }

    internal static Dictionary<string, string> Entries(string colours) =>
        colours.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(entry => entry.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries))
            .ToDictionary(words => words[0], words => words.Length > 1
                ? words[1]
                : throw new FormatException($"a name and a colour, not \"{words[0]}\""));

    private protected override void EngineEnabled() => MeshPart.JoinBelow(Object);

    private protected override void EngineDisabled()
    {
        if (Object.ActiveInScene)
            MeshPart.JoinBelow(Object);
    }
}
