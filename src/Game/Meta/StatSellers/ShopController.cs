using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.StatSellers;

/// <summary>
/// The zone at a person who sells levels of the hero's stats, which opens his window. Despite its name, it doesn't belong to the shop.
/// </summary>
public sealed class ShopController : WindowByPlayerTrigger
{
    [Content(Required = true)] public List<UpgradeType> UpgradeTypes { get; set; } = [];
    [Content(Required = true)] public UpgradeStatsSource Type { get; set; }

    protected override IWindowData WindowData => new UpgradeStatsWindowData(UpgradeTypes, Type);
}
