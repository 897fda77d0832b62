namespace Harness.Saves;

/// <summary>Part of the pass is done, and some of its rewards still wait.</summary>
internal sealed class ProgressPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        game.AccountManager.AddExperience(age == SaveAge.Late ? 1500 : 120);

        var pass = game.BattlePassManager;
        pass.AddExperience(age == SaveAge.Late ? 1300 : 340);
        foreach (var reward in pass.Processor.ActiveSeason!.FreeRewards.Take(4))
            pass.TryTakeReward(reward, out _);
    }
}
