using Embermoor.Core.Startup;

namespace Game.Tests.Core.Clocks;

public class TimeManagerTests : IDisposable
{
    private readonly HeadlessCore _core = new(managers: typeof(TimeManager));
    private readonly List<LifetimeEvent> _heard = [];
    private int _days;

    public TimeManagerTests()
    {
        _core.Events.SubscribeTo<LifetimeEvent>(OnLifetime);
        Time.DayRestored += () => _days++;
    }

    private TimeManager Time => _core.Get<TimeManager>();

    [Fact]
    public void A_new_day_begins_at_the_hour_of_the_first_start_however_many_were_missed()
    {
        var first = _core.Clock.Now;

        _core.Pass(TimeSpan.FromHours(23));
        Assert.Equal(0, _days);

        _core.Pass(TimeSpan.FromDays(3));
        Assert.Equal(1, _days);
        Assert.Equal(first.AddDays(4), Time.NextRestoreTime.ToDateTime());

        _core.Pass(TimeSpan.FromHours(1.5));
        Assert.Equal(2, _days);
        Assert.Equal(first.AddDays(5), Time.NextRestoreTime.ToDateTime());
    }

    [Fact]
    public void Only_time_at_the_game_counts_as_played()
    {
        _core.Pass(TimeSpan.FromSeconds(59));
        _core.Events.PushEvent(new GameCorePauseEvent(true));
        _core.Pass(TimeSpan.FromMinutes(5));
        _core.Events.PushEvent(new GameCorePauseEvent(false));
        Assert.Empty(_heard);

        _core.Pass(TimeSpan.FromSeconds(1));
        _core.Pass(TimeSpan.FromSeconds(150));

        Assert.Equal([new(1, 1), new(3, 3)], _heard);
    }

    [Fact]
    public void Play_time_goes_on_after_a_restart()
    {
        _core.Pass(TimeSpan.FromMinutes(2));

        _core.SaveAndReopen(after: TimeSpan.FromHours(2));
        _core.Events.SubscribeTo<LifetimeEvent>(OnLifetime);
        _core.Pass(TimeSpan.FromMinutes(1));

        Assert.Equal([new(2, 2), new(3, 1)], _heard);
    }

    public void Dispose() => _core.Dispose();

    private void OnLifetime(LifetimeEvent e) => _heard.Add(e);
}
