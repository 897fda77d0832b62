using Embermoor.Core.Startup;
using Embermoor.Meta.Account;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Economy.Rewards;

/// <summary>Grants rewards: hands each part to the manager that stores it.</summary>
public sealed class RewardsManager(
    IStateProvider state, ILog log, EventManager eventManager, LazyDependency<ItemsManager> items, LazyDependency<AccountManager> account,
    LazyDependency<HeroesManager> heroes, LazyDependency<HeroesSkinsManager> skins)
    : Manager(state, log, eventManager), IRewardGiver
{
    public ItemsManager Items => items.Value!;
    public AccountManager Account => account.Value!;
    IItemCatalogue IRewardGiver.Items => Items;

    /// <inheritdoc/>
    public void ApplyReward(RewardItems reward, string placement, RewardAcquiringSource source)
    {
        Items.ApplyReward(reward, placement, source);
        Account.ApplyReward(reward);
        heroes.Value!.ApplyReward(reward.Heroes);
        skins.Value!.ApplyReward(reward.HeroesSkins);
    }

    public RewardItems ConvertToReward(IEnumerable<KeyValuePair<string, int>> rewards) =>
        RewardItems.CreateRewardItems(Items, rewards, heroes.Value!.GetHeroesId(), skins.Value!.GetSkinsId());

    /// <param name="popup">How the reward is shown. The items are filled in.</param>
    public void ApplyRewardWithShowing(
        IEnumerable<KeyValuePair<string, int>> rewards, string placement, RewardAcquiringSource source, RewardPopupEvent popup)
    {
        var reward = ConvertToReward(rewards);
        ApplyReward(reward, placement, source);
        PushEvent(popup with { Items = reward });
    }
}
