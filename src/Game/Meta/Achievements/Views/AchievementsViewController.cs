using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Resources.Tables;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Settings;

namespace Embermoor.Meta.Achievements.Views;

/// <summary>Lists the achievements, or an event's challenges. Those that can be claimed come first, finished ones last.</summary>
public sealed class AchievementsViewController : TranslatedView
{
    [Content(Required = true)] private ScrollView _scroll = null!;
    [Content(Required = true)] private ListView _rows = null!;

    /// <summary>The rows' icons, by the name of the statistic.</summary>
    [Content(Required = true)] private IconsResources _icons = null!;

    private IAchievementList? _challenges;

    private IAchievementList List => _challenges ?? GameCore.Instance.AchievementManager;

    public void Show() => Object.Active = true;
    public void Hide() => Object.Active = false;

    /// <summary>Lists these challenges instead of the achievements. Call it again when they have changed.</summary>
    public void SetupQuests(IAchievementList challenges)
    {
        _challenges = challenges;
        SetupQuests();
    }

    public void SetupQuests() => _rows.Fill<ProgressRowView, AchievementHolder>(
        List.GetAchievementsProgress()
            .OrderByDescending(List.CanClaim).ThenBy(holder => holder.IsRewardTaken).ThenBy(holder => holder.Index),
        ShowRow);

    public void ResetScroll()
    {
        _scroll.Position = new(0, 1);
        _scroll.StopMovement();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ResetScroll();
    }

    protected override void ActualizeText() => SetupQuests();

    private void ShowRow(ProgressRowView row, AchievementHolder holder)
    {
        var description = Translations.Get(List.GetDescriptionKey(holder), holder.RequiredAmount);
        var amount = List.GetCurrentStatisticAmount(holder.Achievement, holder.Parameter);
        _icons.TryGetItemById(holder.Achievement.ToString(), out var icon);
        row.Show(icon, description, amount, holder.RequiredAmount, holder.IsRewardTaken, () => Claim(row, holder, description));
        row.SetPrize(holder.RewardType.GetIconCurrency(), holder.RewardAmount);
    }

    private void Claim(ProgressRowView row, AchievementHolder holder, string description)
    {
        // Claiming moves the holder on to its next tier, which has another reward.
        var paid = holder.RewardAmount;
        if (List.TryClaim(holder, description))
            CurrencyFlight.Show(holder.RewardType, paid, row.Transform.Position);

        SetupQuests();
    }
}
