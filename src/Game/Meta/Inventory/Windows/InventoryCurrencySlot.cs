using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>A currency that the inventory lists among the materials.</summary>
[Content]
public sealed class InventoryCurrencySlot
{
    private MaterialItemInfo? _info;

    public CurrencyType CurrencyType { get; set; }

    /// <summary>The currency in the form of a material, with the current balance. It is always the same object.</summary>
    public MaterialItemInfo GetInfo()
    {
        if (_info == null)
        {
            var entry = ItemEntry.Of(CurrencyType, 0);
            var data = new MaterialData { ID = "", Name = entry.NameKey, Description = entry.DescriptionKey, Icon = entry.Icon!.Name };
            _info = new MaterialItemInfo(data, new MaterialState { ID = "" });
        }

        _info.State.Quantity = int.CreateSaturating(GameCore.Instance.CurrencyManager.GetCurrencyAmount(CurrencyType));
        return _info;
    }
}
