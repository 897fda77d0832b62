using Embermoor.Meta.Economy;
using Embermoor.Meta.Talents;

namespace Game.Tests.Meta;

public class TalentTests
{
    [Fact]
    public void Every_talent_opens_in_its_turn_and_all_can_be_mastered()
    {
        using var core = new HeadlessCore();
        var talents = core.Get<TalentManager>();
        Assert.False(talents.TryToUpgradeRandomTalent(out _, out var candidates));
        Assert.Single(candidates);
        core.Get<CurrencyManager>().AddCurrencyAmount(CurrencyType.Soft, 10_000_000, null);

        var risen = new List<TalentType>();
        while (talents.TryToUpgradeRandomTalent(out var talent, out _))
            risen.Add(talent);

        Assert.Equal(talents.EnabledTalents.Select(talent => talent.Type), risen.Take(11));
        Assert.Equal([TalentType.Recover, TalentType.Inspire], Enum.GetValues<TalentType>().Except(risen));
        Assert.Equal((talents.MaxLevel, true, false), (risen.Count, talents.ConditionMaxLevel, talents.CanUpgradeAnyTalent));
        Assert.Equal((610, 0.1f, 1), (talents.MaxHealth, talents.CriticalChance, talents.Ability));
        core.Reopen();
        Assert.Equal(risen.Count, core.Get<TalentManager>().Level);
    }
}
