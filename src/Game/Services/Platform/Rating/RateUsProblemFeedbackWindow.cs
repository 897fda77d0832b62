using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Services.Platform.Rating;

/// <summary>Lets a player who gave fewer than five stars say why. The text ends up in the analytics files on this machine.</summary>
public sealed class RateUsProblemFeedbackWindow : FramedPopUp
{
    [Content(Required = true)] private TextField _inputField = null!;
    [Content(Required = true)] private Button _sendFeedbackButton = null!;

    private int _rate;

    public void OpenFeedbackWindow(int starsCount)
    {
        _rate = starsCount;
        ShowRequest();
    }

    public void SendFeedback()
    {
        GameCore.Instance.EventManager.PushEvent(new SendProblemFeedbackEvent(_rate, _inputField.Text));
        CloseFeedbackWindow();
    }

    public void CloseFeedbackWindow() => HideRequest();

    protected override void OnCreated()
    {
        base.OnCreated();
        _sendFeedbackButton.OnClick += SendFeedback;
    }

    protected override void OnHidden()
    {
        (_rate, _inputField.Text) = (0, "");
        base.OnHidden();
    }
}
