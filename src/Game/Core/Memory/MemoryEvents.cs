namespace Embermoor.Core.Memory;

// CurrentMemory is the free memory or disk space in mebibytes.
public readonly record struct NotEnoughDiskSpaceToLoadAds(float CurrentMemory) : IEvent;
public readonly record struct NotEnoughDiskSpaceToSaveState(float CurrentMemory) : IEvent;
public readonly record struct NotEnoughRamToShowAdsEvent(float CurrentMemory) : IEvent;
