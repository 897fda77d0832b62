using Embermoor.Battle.Logic.Run;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Talents;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>
/// Calculates what crystal packs give: a fixed amount until the talent for idle income is learned, and from then on some hours of that
/// income.
/// </summary>
public sealed class CrystalPackSystem(IReadOnlyDictionary<string, List<CrystalPackData>> packs, TalentManager talents, ICurrentRun run)
    : PackSystem<string, List<CrystalPackData>>(packs)
{
    private const int MinutesPerHour = 60;

    public CrystalPackData GetCurrentProgressionData(List<CrystalPackData> rows) =>
        rows.Find(row => row.PlayerLevel >= run.HeroLevel) ?? rows[^1];

    public string GetDescription(CrystalPackData data) => talents.SoftCurrencyTimeReward == 0 ? data.BaseDescription : data.Description;
    public override RewardItems GetReward(List<CrystalPackData> data) => GetReward(GetCurrentProgressionData(data));

    public RewardItems GetReward(CrystalPackData data)
    {
        var perMinute = talents.SoftCurrencyTimeReward;
        var reward = new RewardItems();
        if (float.IsFinite(perMinute))
            reward.AddSoftCurrency(perMinute == 0 ? data.BaseSoftReward : (long)perMinute * MinutesPerHour * data.Time);

        return reward;
    }
}
