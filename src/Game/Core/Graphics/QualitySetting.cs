namespace Embermoor.Core.Graphics;

/// <summary>The graphics quality. Names and order are those of the engine's quality levels.</summary>
public enum QualitySetting { Low, Normal, High, Ultra }
