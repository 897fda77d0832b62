using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Offers.Views;

/// <summary>Asks before an offer is closed that can't be found again.</summary>
public sealed class StarterPackCloseConfirm : FramedPopUp
{
    [Content(Required = true)] private Button _yesButton = null!;

    public event Action? OnYesClickAction;

    protected override void OnCreated()
    {
        base.OnCreated();
        _yesButton.OnClick += () =>
        {
            HideRequest();
            OnYesClickAction?.Invoke();
        };
    }
}
