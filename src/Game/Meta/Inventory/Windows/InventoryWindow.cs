using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Inventory.Windows;

public sealed record InventoryData : IWindowData
{
    public string WindowName => "InventoryWindow";
    public WindowType Type => WindowType.Inventory;
}

/// <summary>The hero and all that he owns. Heroes and tarot cards are <see cref="InventoryLayout"/>s inside it.</summary>
public sealed class InventoryWindow : FramedWindow<InventoryData>
{
    [Content(Required = true)] private SceneObject _sheet = null!;
    [Content(Required = true)] private DressedHeroView _hero = null!;

    /// <summary>Hides the window's own sheet and hero while a layout is open.</summary>
    public void SetCovered(InventoryLayout layout, bool isCovered)
    {
        _sheet.SetHidden(layout, isCovered);
        _hero.Object.SetHidden(layout, isCovered);
        WindowFrame.Invalidate();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var layout in Object.GetAllInChildren<InventoryLayout>(inactiveToo: true))
            layout.Init(this);
    }

    protected override void Refresh() => _hero.ShowCurrent();

    protected override void ProcessShow()
    {
        GameCore.Instance.EventManager.PushEvent(new Meta_InventoryCameraEvent(Active: true));
        base.ProcessShow();
    }

    protected override void ProcessHide()
    {
        GameCore.Instance.EventManager.PushEvent(new Meta_InventoryCameraEvent(Active: false));
        base.ProcessHide();
    }
}
