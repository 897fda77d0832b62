using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Fusion.Windows;

public sealed record FusionWindowData : IWindowData
{
    public string WindowName => "FusionWindow";
    public WindowType Type => WindowType.Fusion;
}

public sealed class FusionWindow : FramedWindow<FusionWindowData>
{
    [Content(Required = true)] private FusionController _fusionController = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Own(ConsumableChanges.Subscribe(WindowFrame.Invalidate));
    }

    protected override void Refresh() => _fusionController.DisplayEquipment();

    protected override void PrepareForShowing()
    {
        base.PrepareForShowing();
        GameCore.Instance.EventManager.PushEvent<Meta_InventoryFusionEvent>();
    }
}
