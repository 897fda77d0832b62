namespace Embermoor.UI.Kit.Overlays;

/// <param name="TextKey">The text over the waiting screen.</param>
public readonly record struct ShowProcessingLoaderEvent(string TextKey) : IEvent;

public readonly record struct HideProcessingLoaderEvent : IEvent;
