using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Overlays;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Items;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>
/// Lets a click on an <see cref="ItemSlot"/> open the details of its item. What has no details is explained by a tooltip.
/// </summary>
public sealed class ItemInfoButton : Component
{
    [Content(Required = true)] private Button _button = null!;
    /// <summary>The small "i" that is shown if the item has details to open.</summary>
    [Content(Required = true)] private SceneObject _mark = null!;

    private IInventoryItemData? _item;

    public void SetEntry(ItemEntry? entry)
    {
        _item = entry?.Item;
        (_mark.Active, _button.Silent) = (_item != null, _item == null);
        if (Get<Tooltip>() is not { } tooltip)
            return;

        var isExplained = entry is { Item: null, DescriptionKey.Length: > 0 };
        tooltip.TextKey = isExplained ? Keys.About : entry?.NameKey ?? "";
        tooltip.Arguments = isExplained ? [entry!.Name, entry.Description] : [];
    }

    protected override void OnCreated() => _button.OnClick += ShowDetails;

    private void ShowDetails()
    {
        if (_item != null)
            GameCore.Instance.EventManager.PushEvent(new ShopEquipmentInfoViewEvent(_item));
    }
}
