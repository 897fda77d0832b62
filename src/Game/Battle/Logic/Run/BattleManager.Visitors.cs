using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Meta.Economy;

namespace Embermoor.Battle.Logic.Run;

public sealed partial class BattleManager
{
    private const string FortuneTeller = "fortune_teller";

    /// <summary>Makes a visitor appear in the current chapter. Only the first call for each visitor and chapter counts.</summary>
    public void EarnVisit(NpcType type)
    {
        // Saved together with the boss's death, or a crash could keep that and lose the visit.
        if (NpcControl.TryToEarn(Visits.StageOf(chapters.CurrentChapterNumber, type)))
            StateProvider.KeepChangesTogether();
    }

    public LuckyWheelWorkResult GenerateLuckyWheelWorkResult(LuckyWheelType type)
    {
        var result = _luckyWheel.GenerateWorkResult(type, NpcControl.StageOf(NpcType.FortuneTeller), Random);
        Save();
        return result;
    }

    /// <summary>Pays the prize of the fortune teller's wheel, once for each wheel. The window only shows it.</summary>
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

    /// <summary>Pays a prize in crystals and experience. Both the run's count and the wallet get the crystals.</summary>
    private void CollectNpcLoot(int softAmount, int experience)
    {
        CurrencySystem.AddSoftCurrency(softAmount);
        currencies.AddCurrencyAmount(CurrencyType.Soft, softAmount, new CurrencyChanged(FortuneTeller));
        Progression.AddExperience(experience);
    }
}
