/*
 * Works out what the simple offers of the bubble are worth, and pays out rewards of every
 * supported type. GetSimpleAmount derives a sum from the player's progress, and GetMultiplier
 * gives the subscription's factor separately. Pay applies neither: it grants exactly the amount it
 * is given, through the shop for chest keys and through the advertisement manager for the rest.
 */
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Services.Monetisation.RewardBubble;

// The amounts of the bubble's rewards, and their payment.
public sealed partial class AdaptiveRVManager
{
    public const string WeaponId = "scroll_weapon", RingId = "scroll_ring", ArmorId = "scroll_armor", PetId = "scroll_pet";

    public SimpleAdvertisingRewardSettingsData SimpleSettings => definitions.SimpleAdvertisingRewardSettingsData;

    /// <summary>The item id of the scroll that a type of reward stands for. Null if the reward isn't a scroll.</summary>
    public static string? GetScrollId(TypeReward type) => type switch
    {
        TypeReward.WeaponScroll => WeaponId,
        TypeReward.RingScroll => RingId,
        TypeReward.ArmorScroll => ArmorId,
        TypeReward.PetScroll => PetId,
        _ => null,
    };

    /// <summary>
    /// Hard grows with the crystals spent so far, Soft with the level's multiplier and the average
    /// income from mobs. The percentage is used as a plain factor, and the fraction is cut off
    /// before the base is added: with base 10, factor 0.25 and 90 spent, 22.5 becomes 22 and the
    /// result is 32. Other types throw, so callers must ask only for these two.
    /// </summary>
    public long GetSimpleAmount(TypeReward rewardType) => rewardType switch
    {
        TypeReward.Hard => SimpleSettings.BaseHardAmount + (long)(SimpleSettings.PercentFromTheSpentCurrencyForHard
            * currencies.SpentCurrencyAmount.GetValueOrDefault(CurrencyType.Hard)),
        TypeReward.Soft => SimpleSettings.BaseSoftAmount
            + (long)(definitions.GetMultiplierForLevel(battle.Progression.Level) * currencies.MaxAverageSoftCurrencyAmountFromMobs),
        _ => throw new ArgumentOutOfRangeException(nameof(rewardType)),
    };

    /// <summary>
    /// Only Soft is multiplied, and only with a subscription; the factor 1 leaves an amount
    /// unchanged. The caller has to apply it, as GetSimpleAmount doesn't include it.
    /// </summary>
    public int GetMultiplier(TypeReward type) =>
        type == TypeReward.Soft && adverts.SubscriptionEnabled ? SimpleSettings.MultiplierFromSubscription : 1;

    /// <summary>Grants the reward after the advert was watched to the end, and saves at once.</summary>
    public void Pay(TypeReward type, long amount) => StateProvider.SaveTogether(() =>
    {
        // A new reward type needs a branch here or an id in GetScrollId; otherwise it ends in the
        // error log and nothing is granted. Keys and scrolls are counted in int, so their amounts
        // must fit that range.
        if (type == TypeReward.Soft)
            adverts.OnSoftCurrencyByAdsShowed(amount);
        else if (type == TypeReward.Hard)
            adverts.OnHardCurrencyByAdsShowed(amount);
        else if (type == TypeReward.Amethyst)
            adverts.OnAmethystCurrencyByAdsShowed(amount);
        else if (type == TypeReward.FestivalCurrency)
            adverts.OnFestivalCurrencyByAdsShowed(amount);
        else if (type is TypeReward.CommonKey or TypeReward.RareKey)
            shop.AddChestKey(type == TypeReward.CommonKey ? ChestKeyType.Old : ChestKeyType.Rich, (int)amount);
        else if (GetScrollId(type) is { } scrollId)
            adverts.OnMaterialByAdsShowed(new InventoryItem(scrollId, (int)amount));
        else
            Log.LogError($"Hasn't reward type: {type}");
    });
}
