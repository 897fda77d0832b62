using Embermoor.Engine;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>A row with the name and value of a stat, and a second value if it would change.</summary>
public sealed class StatInfoSlot : Component
{
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _textHeader = null!;
    [Content(Required = true)] private Label _textOldValue = null!;
    [Content(Required = true)] private Label _textNewValue = null!;

    public void Set(string header, string oldValue, string newValue = "", VectorImage? icon = null)
    {
        (_icon.Picture, _icon.Object.Active) = (icon, icon != null);
        (_textHeader.Text, _textOldValue.Text) = (header, oldValue);
        (_textNewValue.Text, _textNewValue.Object.Active) = (newValue, newValue.Length > 0);
    }
}
