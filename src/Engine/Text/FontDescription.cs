namespace Embermoor.Engine;

/// <summary>A font as the style file names it.</summary>
internal sealed record FontDescription(string Name, string File, float Spacing, string? Bold, string[] Fallbacks);
