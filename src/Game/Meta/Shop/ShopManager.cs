using Embermoor.Core.Startup;
using Embermoor.Meta.Heroes;

namespace Embermoor.Meta.Shop;

/// <summary>The shop is still closed: it sells nothing.</summary>
public sealed class ShopManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    private const string Closed = "The shop is closed";

    /// <param name="callback">Gets the product, whether it was bought, and why not.</param>
    public void TryToBuyHero(HeroPriceData hero, Action<HeroPriceData, bool, string?> callback) => callback(hero, false, Closed);

    /// <param name="callback">Gets the product, whether it was bought, and why not.</param>
    public void TryToBuySkin(SkinData skin, Action<SkinData, bool, string?> callback) => callback(skin, false, Closed);

    public void AddChestKey(ChestKeyType key, int amount) => Log.LogError($"{amount} chest keys '{key}' are lost: {Closed}");
}
