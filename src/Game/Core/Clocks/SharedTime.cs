namespace Embermoor.Core.Clocks;

/// <summary>
/// The device's clock or, once synced, a server's time. The synced time advances with the system's tick count, which the player can't
/// change.
/// </summary>
public sealed class SharedTime(TimeProvider device) : TimeProvider
{
    private long _diff;

    public bool UseSyncedTime { get; set; }

    /// <summary>Milliseconds since the system started.</summary>
    public static long GetTicks() => Environment.TickCount64;

    /// <param name="sent">The value of <see cref="GetTicks"/> when the request was sent to the server.</param>
    /// <param name="received">The server's time, in milliseconds since 1970.</param>
    public void SyncTime(long sent, long received) => _diff = sent - received;

    public override DateTimeOffset GetUtcNow() =>
        UseSyncedTime ? DateTimeOffset.FromUnixTimeMilliseconds(GetTicks() - _diff) : device.GetUtcNow();
}

/// <summary>The clock below <see cref="TimeTool"/>, which gives the game's rules their time. It can be stopped at a fixed time.</summary>
public sealed class SharedLogicTime(TimeProvider time) : TimeProvider
{
    private DateTimeOffset? _locked;

    /// <param name="value">Milliseconds since 1970.</param>
    public void LockTime(long value) => _locked = DateTimeOffset.FromUnixTimeMilliseconds(value);
    public void UnlockTime() => _locked = null;

    public override DateTimeOffset GetUtcNow() => _locked ?? time.GetUtcNow();
}
