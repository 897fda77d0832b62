using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Inventory.Windows.Details;

/// <summary>The details of what is only counted: a material, a currency or a quest item.</summary>
public sealed class MaterialInfoView : Component
{
    [Content(Required = true)] private CommonInfoView _head = null!;
    [Content(Required = true)] private Label _quantity = null!;

    /// <param name="item">Null hides the view.</param>
    public void Display(InventoryItemInfo? item)
    {
        Object.Active = item != null;
        if (item == null)
            return;

        var quantity = (item.State as IMaterialState)?.Quantity ?? GameCore.Instance.InventoryManager.ItemCount(item.Data.ID);
        _head.Display(ItemEntry.Of(item.Data));
        _quantity.Text = Translations.Get(LocalizationKeys.Items.Owned, Amounts.Format(quantity));
    }
}
