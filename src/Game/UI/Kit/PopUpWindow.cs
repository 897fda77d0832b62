using Embermoor.Core.Loading;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using R3;

namespace Embermoor.UI.Kit;

/// <summary>A window that lies over others. It is inactive while hidden; the back key and a click beside it hide it.</summary>
public abstract class PopUpWindow : Component
{
    [Content] protected Button? _backgroundCloseButton;

    /// <summary>The group that is faded. By default the first one on this object or its children.</summary>
    [Content] protected Group _canvasGroup = null!;

    /// <summary>
    /// The number of the latest request to show or hide. An earlier request that is still waiting stops when it sees a newer number.
    /// </summary>
    private int _request;

    /// <summary>True from when the window is fully shown until it begins to hide.</summary>
    public bool IsShownNow { get; private set; }

    /// <summary>True from when the window begins to show until it begins to hide.</summary>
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

    /// <summary>Hides the window. Does nothing if it is hidden already.</summary>
    public async Task HideAsync()
    {
        if (!Object.Active)
            return;

        var request = ++_request;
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

    /// <summary>Called when the back key is pressed. Hides the window by default.</summary>
    protected virtual void OnClickBackButton() => HideRequest();

    protected override void OnCreated()
    {
        _canvasGroup ??= GetInChildren<Group>(inactiveToo: true) ?? Object.Add<Group>();
        if (_backgroundCloseButton != null)
            _backgroundCloseButton.OnClick += HideRequest;

        Own(ConstDefaults.Controls.ClickBackButton(this).Where(_ => IsShownNow).Subscribe(_ => OnClickBackButton()));
    }
}
