using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Meta.Economy;

namespace Embermoor.Battle.Logic.Run;

public sealed partial class BattleManager
{
    private const string FortuneTeller = "fortune_teller";

    /// <summary>The hero has done what brings this visitor to the present chapter. Only the first time counts.</summary>
    public void EarnVisit(NpcType type)
    {
        // Or a crash could keep the boss dead, and lose the visit.
        if (NpcControl.TryToEarn(Visits.StageOf(chapters.CurrentChapterNumber, type)))
            StateProvider.KeepChangesTogether();
    }

    public LuckyWheelWorkResult GenerateLuckyWheelWorkResult(LuckyWheelType type)
    {
        var result = _luckyWheel.GenerateWorkResult(type, NpcControl.StageOf(NpcType.FortuneTeller), Random);
        Save();
        return result;
    }

    /// <summary>Pays the prize once. The window only shows it.</summary>
    public void OnLuckyWheelFinished(LuckyWheelWorkResult result) => StateProvider.SaveTogether(() => PayPrize(result));

    public void OnLuckyWheelClosed()
    {
        _luckyWheel.Clear();
        NpcControl.OnAnswered(NpcType.FortuneTeller);
        Save();
    }

    private void PayPrize(LuckyWheelWorkResult result)
    {
        if (!_luckyWheel.TryToApply(result))
            return;

        NpcControl.OnWheelTurned();
        if (result.WinItem is AbilityRewardItem ability)
        {
            AbilitySystem.Gain(ability.AbilityId);
        }
        else if (result.WinItem is CurrencyRewardItem { RewardType: RewardType.HardCurrency } gold)
        {
            CurrencySystem.AddHardCurrency(gold.GetAmount());
            currencies.AddCurrencyAmount(CurrencyType.Hard, gold.GetAmount(), new CurrencyChanged(FortuneTeller));
        }
        else if (result.WinItem is CurrencyRewardItem { RewardType: RewardType.SoftCurrency } crystals)
        {
            CollectNpcLoot(crystals.GetAmount(), crystals.GetExperience());
        }

        Save();
    }

    /// <summary>A soft prize of the wheel. The run counts it and the wallet gets it.</summary>
    private void CollectNpcLoot(int softAmount, int experience)
    {
        CurrencySystem.AddSoftCurrency(softAmount);
        currencies.AddCurrencyAmount(CurrencyType.Soft, softAmount, new CurrencyChanged(FortuneTeller));
        Progression.AddExperience(experience);
    }
}
