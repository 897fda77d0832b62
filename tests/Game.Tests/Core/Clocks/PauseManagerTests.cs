namespace Game.Tests.Core.Clocks;

public class PauseManagerTests : IPausable
{
    private readonly PauseManager _pause = new(null!, null!, null!);
    private readonly List<bool> _told = [];

    [Fact]
    public void The_game_goes_on_when_nobody_wants_it_paused_any_more()
    {
        _pause.AddListener(this, subscribeSilently: true);

        _pause.IsPaused = true;
        _pause.IsPaused = true;
        _pause.IsPaused = false;
        _pause.IsPaused = false;

        Assert.Equal([true, true, true, false], _told);
    }

    [Fact]
    public void A_listener_that_leaves_while_it_is_told_makes_nobody_miss_the_change()
    {
        _pause.AddListener(new Leaver(_pause), subscribeSilently: true);
        _pause.AddListener(this, subscribeSilently: true);

        _pause.IsPaused = true;

        Assert.Equal([true], _told);
    }

    void IPausable.PauseStateChanged(bool paused) => _told.Add(paused);

    private sealed class Leaver(PauseManager pause) : IPausable
    {
        public void PauseStateChanged(bool paused) => pause.RemoveListener(this);
    }
}
