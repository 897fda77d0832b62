/*
 * Adds one chest key of the chosen kind. The kinds come from the enum, without None, which is no
 * key.
 */
using Embermoor.Core.Startup;
using Embermoor.Meta.Shop;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugShopProvider() : CheatProvider(CheatPage.Wallet, "Chest keys", "One key of a kind")
{
    public override void Build(CheatRow row)
    {
        var kind = row.AddDropdown(Enum.GetValues<ChestKeyType>().Where(key => key != ChestKeyType.None));
        row.AddButton("Add", () => Game.ShopManager.AddChestKey(kind(), 1));
    }
}
