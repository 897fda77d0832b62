namespace Embermoor.Core.Memory;

// Memory is free space in mebibytes.
public readonly record struct NotEnoughDiskSpaceToLoadAds(float CurrentMemory) : IEvent;
public readonly record struct NotEnoughDiskSpaceToSaveState(float CurrentMemory) : IEvent;
public readonly record struct NotEnoughRamToShowAdsEvent(float CurrentMemory) : IEvent;
