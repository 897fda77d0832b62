using Embermoor.Core.SceneScripts;
using Embermoor.Engine;
using Embermoor.UI.Kit;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>
/// Makes the pop-up on the same object a page of the inventory: a button opens the page, and the rest of the window is hidden meanwhile.
/// </summary>
public sealed class InventoryLayout : Component
{
    [Content(Required = true)] private Button _button = null!;

    private InventoryWindow? _window;

    public void Init(InventoryWindow window)
    {
        _window = window;
        _button.Object.SetHidden(this, false);
        _button.OnClick += Get<PopUpWindow>()!.ShowRequest;
    }

    protected override void OnEnabled() => _window?.SetCovered(this, true);

    protected override void OnDisabled()
    {
        if (_window.Exists() && !Application.IsQuitting)
            _window.SetCovered(this, false);
    }
}
