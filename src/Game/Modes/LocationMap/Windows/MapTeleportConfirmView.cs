using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Shows the price of a teleport and asks for confirmation.</summary>
public sealed class MapTeleportConfirmView : FramedPopUp
{
    [Content(Required = true)] private Label _goal = null!;
    [Content(Required = true)] private Label _wait = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _cost = null!;
    [Content(Required = true)] private Label _balance = null!;
    [Content(Required = true)] private PriceButton _yes = null!;

    private MapJourney? _journey;

    public event Action<MapJourney>? Accepted;

    public void Show(MapJourney journey)
    {
        _journey = journey;
        ShowRequest();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _yes.OnClick += Accept;
    }

    protected override void Refresh()
    {
        if (_journey == null)
            return;

        _goal.Text = _journey.Goal;
        _wait.Text = _journey.Wait;
        _icon.Picture = _journey.Icon;
        _cost.Text = Amounts.Format(_journey.Cost);
        _balance.Text = Amounts.Format(GameCore.Instance.LocationMapManager.Balance);
    }

    private void Accept()
    {
        if (_journey is not { } journey)
            return;

        _journey = null;
        HideRequest();
        Accepted?.Invoke(journey);
    }
}
