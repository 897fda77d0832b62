using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>An ingredient's icon with the owned and the needed amount: green if there is enough, else red.</summary>
public sealed class AlchemyIngredientIconView : Component
{
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _count = null!;

    public void Set(ItemEntry need, int owned) => (_icon.Picture, _count.Text) =
        (need.Icon, $"<color={(owned < need.Amount ? "Loss" : "Gain")}>{Amounts.Format(owned)}/{Amounts.Format(need.Amount)}</color>");
}
