using Embermoor.Core.Startup;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>The shop's section for the battle pass. It only holds the pass's own panel, which sells by itself.</summary>
public sealed class BattlePassSection : ShopSection
{
    public override bool IsAvailable => GameCore.Instance.BattlePassManager.IsAvailableForPurchase;

    public override void Refresh() { }
}
