namespace Embermoor.Core.Clocks;

/// <summary>The device's clock or, once synced, a server's time counted on by a clock that the player can't set.</summary>
public sealed class SharedTime(TimeProvider device) : TimeProvider
{
    private long _diff;

    public bool UseSyncedTime { get; set; }

    /// <summary>Milliseconds since the system started.</summary>
    public static long GetTicks() => Environment.TickCount64;

    /// <param name="sent"><see cref="GetTicks"/> when the server was asked.</param>
    /// <param name="received">Its answer, in milliseconds since 1970.</param>
    public void SyncTime(long sent, long received) => _diff = sent - received;

    public override DateTimeOffset GetUtcNow() =>
        UseSyncedTime ? DateTimeOffset.FromUnixTimeMilliseconds(GetTicks() - _diff) : device.GetUtcNow();
}

/// <summary>A clock that can be frozen.</summary>
public sealed class SharedLogicTime(TimeProvider time) : TimeProvider
{
    private DateTimeOffset? _locked;

    /// <param name="value">Milliseconds since 1970.</param>
    public void LockTime(long value) => _locked = DateTimeOffset.FromUnixTimeMilliseconds(value);
    public void UnlockTime() => _locked = null;

    public override DateTimeOffset GetUtcNow() => _locked ?? time.GetUtcNow();
}
