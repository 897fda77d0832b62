using Embermoor.Core.Startup;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>Only holds the pass's own panel, which shows and buys by itself.</summary>
public sealed class BattlePassSection : ShopSection
{
    public override bool IsAvailable => GameCore.Instance.BattlePassManager.IsAvailableForPurchase;

    public override void Refresh() { }
}
