using Embermoor.Engine;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Shop;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Consumables.Views;

public sealed record ConsumablesWindowData : IWindowData
{
    public string WindowName => "ConsumablesWindow";
    public WindowType Type => WindowType.Consumable;
}

public sealed class ConsumablesWindow : FramedWindow<ConsumablesWindowData>
{
    [Content(Required = true)] private ConsumablesView _consumablesView = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Own(ConsumableChanges.Subscribe(WindowFrame.Invalidate));
        RefreshOn<BattlePassPurchaseProcessedEvent>();
        RefreshOn<BattlePassFinishedEvent>();
        RefreshOn<SubscriptionEvent>();
    }

    protected override void Refresh() => _consumablesView.Refresh();

    protected override void ProcessShow()
    {
        _consumablesView.Open();
        base.ProcessShow();
    }

    protected override void OnBackKey()
    {
        if (_consumablesView.IsPlacing)
            _consumablesView.CancelPlacing();
        else
            base.OnBackKey();
    }
}
