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

    void IPausable.PauseStateChanged(bool paused) => _told.Add(paused);
}
