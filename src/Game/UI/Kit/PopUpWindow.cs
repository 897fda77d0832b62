using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using R3;

namespace Embermoor.UI.Kit;

public readonly record struct PopUpClosedEvent : IEvent;

/// <summary>A window that lies over others. It is inactive while hidden; the back key and a click beside it hide it.</summary>
public abstract class PopUpWindow : Component
{
    [Content] protected Button? _backgroundCloseButton;

    /// <summary>The first one here or below, if left out.</summary>
    [Content] protected Group _canvasGroup = null!;

    /// <summary>Where showing and hiding overlap, only the latest request gets to finish.</summary>
    private int _request;

    /// <summary>From the end of showing to the beginning of hiding.</summary>
    public bool IsShownNow { get; private set; }

    /// <summary>From the beginning of showing to the beginning of hiding.</summary>
    protected bool IsRequested { get; private set; }

    protected virtual UISounds ShowSound => UISounds.WindowShow;

    public virtual void ShowRequest()
    {
        ShowAsync().Forget(this);
        AudioController.Instance.PlaySound(ShowSound);
    }

    public void HideRequest() => HideAsync().Forget(this);

    public async Task ShowAsync()
    {
        var request = ++_request;
        IsRequested = true;
        Object.Active = true;
        await ProcessShowAsync();
        if (request != _request)
            return;

        _canvasGroup.Interactable = true;
        IsShownNow = true;
    }

    /// <summary>Does nothing when it is hidden already.</summary>
    public async Task HideAsync()
    {
        if (!Object.Active)
            return;

        var request = ++_request;
        if (IsRequested && !Application.IsQuitting)
            GameCore.Instance.EventManager.PushEvent<PopUpClosedEvent>();

        (IsRequested, IsShownNow) = (false, false);
        _canvasGroup.Interactable = false;
        await ProcessHideAsync();
        if (request != _request)
            return;

        Object.Active = false;
        OnHidden();
    }

    protected abstract Task ProcessShowAsync();
    protected abstract Task ProcessHideAsync();

    protected virtual void OnHidden() { }

    /// <summary>Override it to refuse the back key, or to lead it elsewhere.</summary>
    protected virtual void OnClickBackButton() => HideRequest();

    protected override void OnCreated()
    {
        _canvasGroup ??= GetInChildren<Group>(inactiveToo: true) ?? Object.Add<Group>();
        if (_backgroundCloseButton != null)
            _backgroundCloseButton.OnClick += HideRequest;

        Own(ConstDefaults.Controls.ClickBackButton(this).Where(_ => IsShownNow).Subscribe(_ => OnClickBackButton()));
    }
}
