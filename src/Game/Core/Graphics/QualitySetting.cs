namespace Embermoor.Core.Graphics;

/// <summary>Named and ordered like the engine's quality levels.</summary>
public enum QualitySetting { Low, Normal, High, Ultra }
