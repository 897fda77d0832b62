namespace Embermoor.Engine;

/// <summary>The settings of a label that the kit gives a name, see <see cref="Label.Style"/>.</summary>
internal sealed record TextStyle(string? Font, string? Look, float Size, Colour Colour, Colour? LowerColour, bool Wrap);
