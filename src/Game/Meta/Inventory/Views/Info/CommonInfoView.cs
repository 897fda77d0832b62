using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>The top of an item's details: picture, name, rarity with level or quantity, and a sentence.</summary>
public sealed class CommonInfoView : Component
{
    [Content(Required = true)] private InventoryItemViewColorSetter _colorSetter = null!;
    [Content(Required = true)] private ItemSlot _slot = null!;
    [Content(Required = true)] private Label _nameLabel = null!;
    [Content(Required = true)] private Label _kind = null!;
    [Content(Required = true)] private Label _description = null!;

    public void Display(InventoryItemInfo info) => Display(ItemEntry.Of(info.Data), info.State switch
    {
        IMaterialState stack => Translations.Get(LocalizationKeys.Items.Owned, Amounts.Format(stack.Quantity)),
        IEquipmentState piece => $"{Translations.Get(LocalizationKeys.Meta.Inventory.Level)} {piece.Level}",
        _ => "",
    });

    /// <param name="note">Written after the rarity.</param>
    public void Display(ItemEntry entry, string note = "")
    {
        _slot.Set(entry);
        _colorSetter.Set(entry.Rarity);
        (_nameLabel.Text, _description.Text) = (entry.Name, entry.Description);
        _kind.Text = string.Join("  ·  ", new[] { entry.RarityName, note }.Where(part => part.Length > 0));
    }
}
