using Embermoor.Engine;
using Embermoor.Services.Platform;

namespace Embermoor.Core.Memory;

/// <summary>Looks whether there is room for what the game wants to keep.</summary>
public static class MemoryManagementController
{
    private const long Megabyte = 1 << 20;
    private const long StateSaveDisableStorageThresholdMb = 5;
    private const long AdsLoadingDisableStorageThresholdMb = 250;

    /// <summary>Room for downloading adverts, which only a phone does.</summary>
    public static bool HasNormalStorageSpace(Action<NotEnoughDiskSpaceToLoadAds>? onNotEnough = null)
    {
        if (Device.Platform != Engine.Platform.Android || Device.FreeStorage is not { } free
            || free / Megabyte > AdsLoadingDisableStorageThresholdMb)
            return true;

        onNotEnough?.Invoke(new NotEnoughDiskSpaceToLoadAds(free / Megabyte));
        return false;
    }

    /// <summary>A disk that can't be asked counts as good: the write itself will tell.</summary>
    public static bool HasStorageSpaceForStateSave(Action<NotEnoughDiskSpaceToSaveState>? onNotEnough = null)
    {
        if (Device.FreeStorage is not { } free || free / Megabyte > StateSaveDisableStorageThresholdMb)
            return true;

        onNotEnough?.Invoke(new NotEnoughDiskSpaceToSaveState(free / Megabyte));
        return false;
    }
}
