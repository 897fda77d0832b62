using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>One item of a price, with the owned and the needed amount.</summary>
public sealed class CostRowView : Component
{
    [Content(Required = true)] private ItemSlot _slot = null!;
    [Content(Required = true)] private Label _nameLabel = null!;
    [Content(Required = true)] private Label _amount = null!;

    public void Set(ItemEntry cost, long owned)
    {
        _slot.Set(cost);
        _slot.Caption = "";
        _nameLabel.Text = cost.Name;
        var ownedText = owned < cost.Amount ? $"<color=Loss>{Amounts.Format(owned)}</color>" : Amounts.Format(owned);
        _amount.Text = $"{ownedText} / {Amounts.Format(cost.Amount)}";
    }
}
