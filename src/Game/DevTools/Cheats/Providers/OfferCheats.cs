/*
 * One row opens the window of a chosen offer by pushing an event, without consulting the offer's
 * conditions. The other switches the offers that open unasked.
 */
using Embermoor.Core.Startup;
using Embermoor.Meta.Offers;
using Embermoor.UI.Windows;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugShowStarterPackOfferCheat() : CheatProvider(CheatPage.Wallet, "Offer", "Opens its window, whatever its conditions")
{
    public override void Build(CheatRow row)
    {
        var offerId = row.AddDropdown(Game.OfferManager.Configs.Select(config => config.ID));
        row.AddButton("Show", () => Game.EventManager.PushEvent(new BattleShowWindowEvent(new StarterPackWindowData(offerId()))));
    }
}

public sealed class DebugUnaskedOffersProvider() : CheatProvider(CheatPage.Wallet, "Offers open by themselves", "Until the next start")
{
    /// <summary>
    /// The manager's flag means off and the switch means on, so both reading and writing negate it.
    /// </summary>
    public override void Build(CheatRow row) =>
        row.AddSwitch(() => !Game.ShowAdvertisingManager.IsCheatOff, isOn => Game.ShowAdvertisingManager.IsCheatOff = !isOn);
}
