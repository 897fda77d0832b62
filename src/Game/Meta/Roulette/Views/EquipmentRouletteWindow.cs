using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Roulette.Views;

public sealed record EquipmentRouletteWindowData : IWindowData
{
    public string WindowName => "EquipmentRouletteWindow";
    public WindowType Type => WindowType.EquipmentRoulette;
}

public sealed class EquipmentRouletteWindowTrigger : WindowByPlayerTrigger<EquipmentRouletteWindowData>;

public sealed class EquipmentRouletteWindow : FramedWindow<EquipmentRouletteWindowData>
{
    [Content(Required = true)] private RoulettePanel _panel = null!;
    [Content(Required = true)] private RouletteRewardOpenView _rewardView = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _panel.RollingChanged += isRolling => WindowFrame.CanClose = !isRolling;
        _panel.OnRewardTook += _rewardView.Show;
    }

    protected override void Refresh() => _panel.UpdateView();
}
