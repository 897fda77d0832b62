using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;

namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>Grants the currencies and materials that are rewards for watched adverts.</summary>
public sealed class AdvertisingRewardsManager(
    IStateProvider state, ILog log, EventManager eventManager, CurrencyManager currencies, InventoryManager inventory)
    : Manager(state, log, eventManager)
{
    private const string Source = "RewardedAdvertising";

    public void AddSoftCurrency(long amount) => Add(CurrencyType.Soft, amount);
    public void AddHardCurrency(long amount) => Add(CurrencyType.Hard, amount);
    public void AddAmethystCurrency(long amount) => Add(CurrencyType.Amethyst, amount);
    public void AddFestivalCurrency(long amount) => Add(CurrencyType.FestivalCurrency, amount);
    public void AddRecurringEventCurrency(long amount) => Add(CurrencyType.RecurringCurrency, amount);
    public void AddHomewardBoneCurrency(long amount) => Add(CurrencyType.HomewardBone, amount);
    public void AddMaterial(InventoryItem item) => inventory.AddItem(item, invokeSave: true);

    private void Add(CurrencyType type, long amount) => currencies.AddCurrencyAmount(type, amount, new CurrencyChanged(Source));
}
