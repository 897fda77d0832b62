using Embermoor.Battle.World.Stage;
using Embermoor.Meta.Mercenaries.Windows;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>The zone at a mercenary's headstone, which opens his window.</summary>
public sealed class MercenaryShopTrigger : WindowByPlayerTrigger
{
    protected override IWindowData WindowData => new MercenaryWindowData(GetInParents<MercenaryController>()!.MercenaryId);
}

public sealed class MercenaryAltarTrigger : WindowByPlayerTrigger<MercenaryAltarWindowData>;
