using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.StatSellers;

/// <summary>The zone at a person who sells stats, which opens his window.</summary>
public sealed class ShopController : WindowByPlayerTrigger
{
    [Content(Required = true)] public List<UpgradeType> UpgradeTypes { get; set; } = [];
    [Content(Required = true)] public UpgradeStatsSource Type { get; set; }

    protected override IWindowData WindowData => new UpgradeStatsWindowData(UpgradeTypes, Type);
}
