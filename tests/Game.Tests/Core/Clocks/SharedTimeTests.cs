namespace Game.Tests.Core.Clocks;

public class SharedTimeTests
{
    private readonly ManualClock _device = new();

    [Fact]
    public void A_locked_clock_stands_until_it_is_unlocked()
    {
        var clock = new SharedLogicTime(new SharedTime(_device));

        clock.LockTime(5000);
        _device.Now += TimeSpan.FromHours(1);
        Assert.Equal(5000, clock.GetUtcNow().ToUnixTimeMilliseconds());

        clock.UnlockTime();
        Assert.Equal(_device.Now, clock.GetUtcNow());
    }

    [Fact]
    public void A_synced_clock_counts_on_from_the_servers_time_whatever_the_device_says()
    {
        var clock = new SharedTime(_device) { UseSyncedTime = true };

        clock.SyncTime(sent: SharedTime.GetTicks() - 60_000, received: 1_000_000);

        Assert.InRange(clock.GetUtcNow().ToUnixTimeMilliseconds(), 1_060_000, 1_090_000);
    }
}
