/*
 * Draws one exchanger entry and passes clicks on its price button to the exchanger. SetData stores
 * the exchanger and the entry, then shows the count left at that moment, so the slot needs another
 * call after a purchase. The click handler is attached once and reads the stored fields when
 * clicked, so it buys the entry shown last.
 */
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Modes.RecurringEvents.Views;

/// <summary>Shows one reward in an event's exchanger, how often the player can still take it, and its price.</summary>
public sealed class ExchangerSlot : Component
{
    [Content(Required = true)] private Image _card = null!;
    [Content(Required = true)] private ItemSlot _item = null!;
    [Content(Required = true)] private Label _availableCountText = null!;
    [Content(Required = true)] private PriceButton _buyButton = null!;

    /// <summary>Text key with {0} for the remaining and {1} for the total count.</summary>
    [Content(Required = true)] private string _availableCountKey = "";

    private IExchanger _exchanger = null!;
    private ExchangeData _entry = null!;

    public void SetData(IExchanger exchanger, ExchangeData entry)
    {
        (_exchanger, _entry) = (exchanger, entry);
        // The fallback lets an entry without a saved state be drawn too.
        var left = exchanger.FindExchangeState(entry.ID) ?? new ExchangeState();
        var isAvailable = left.AvailableCount > 0;
        ShowReward(entry);
        _item.IsTaken = !isAvailable;
        _card.Piece = isAvailable ? "Tile" : "Tile.Spent";
        _availableCountText.Text = Translations.Get(_availableCountKey, left.AvailableCount, left.MaxCount);
        _buyButton.SetPrice(exchanger.Currency, entry.ExchangeCost);
        // Depends on the remaining count alone; the price isn't compared with the player's
        // currency here.
        _buyButton.Available = isAvailable;
    }

    protected override void OnCreated() => _buyButton.OnClick += () => _exchanger.TryExchange(_entry.ID);

    private void ShowReward(ExchangeData entry)
    {
        var reward = GameCore.Instance.CoreLogicManager.GetManager<RewardsManager>()!
            .ConvertToReward([new(entry.RewardItemName, entry.RewardItemCount)]);
        // Only the first entry of the reward is shown, or a blank one if there is none.
        var shown = new RewardEntries(reward, showNestedRandomItems: false).ForOffer().FirstOrDefault() ?? new ItemEntry(null, "", "", 0);
        var icon = string.IsNullOrEmpty(entry.RewardItemIcon) ? null : Content.Load<VectorImage>(entry.RewardItemIcon);
        _item.ForceAmount = true;
        // The entry's own picture wins over the item's. The amount comes from the definition, so a
        // RewardItemCount of 5 shows 5 whatever the converted reward holds.
        _item.Set(shown with { Icon = icon ?? shown.Icon, Amount = entry.RewardItemCount, IsUnique = false });
    }
}
