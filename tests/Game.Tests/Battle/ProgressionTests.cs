using Embermoor.Battle.Logic.Run;

namespace Game.Tests.Battle;

public class ProgressionTests
{
    private static readonly ProgressionData Levels = new() { Steps = [30, 0, 60, 10] };

    [Theory]
    [InlineData(9.99f, 1, 9.99f, 0)]
    [InlineData(10, 2, 10, 1)]
    [InlineData(35, 3, 35, 1)]
    [InlineData(1000, 4, 60, 1)]
    public void Experience_raises_the_level_in_one_jump(float gained, int level, float total, int jumps)
    {
        var events = new EventManager();
        var told = new List<LevelChangedEvent>();
        events.SubscribeTo<LevelChangedEvent>(told.Add);
        var progression = new Progression(Levels, new ProgressionState(1), events);

        progression.AddExperience(gained);

        Assert.Equal((level, total), (progression.Level, progression.Experience));
        Assert.Equal(Enumerable.Repeat(new LevelChangedEvent(1, level), jumps), told);
    }

    [Fact]
    public void A_saved_level_that_is_gone_becomes_the_highest()
    {
        var progression = new Progression(Levels, new ProgressionState(12) { Experience = 900 }, new EventManager());

        progression.AddExperience(5);

        Assert.Equal((4, 60, 60), (progression.Level, progression.CurrentLevelExperience, progression.NextLevelExperience));
    }
}
