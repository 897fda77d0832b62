using Embermoor.Engine;
using Embermoor.Services.Sounds;
using R3;

namespace Embermoor.UI.Kit;

/// <summary>A window that lies over others. It is inactive while hidden; the back key and a click beside it hide it.</summary>
public abstract class PopUpWindow : Component
{
    [Content] protected Button? _backgroundCloseButton;
    [Content(Required = true)] protected Group _canvasGroup = null!;

    /// <summary>From the end of showing to the beginning of hiding.</summary>
    public bool IsShownNow { get; private set; }

    public virtual void ShowRequest()
    {
        ShowAsync().Forget(this);
        AudioController.Instance.PlaySound(UISounds.WindowShow);
    }

    public void HideRequest() => HideAsync().Forget(this);

    public async Task ShowAsync()
    {
        Object.Active = true;
        await ProcessShowAsync();
        _canvasGroup.Interactable = true;
        IsShownNow = true;
    }

    public async Task HideAsync()
    {
        IsShownNow = false;
        _canvasGroup.Interactable = false;
        await ProcessHideAsync();
        Object.Active = false;
    }

    protected abstract Task ProcessShowAsync();
    protected abstract Task ProcessHideAsync();

    /// <summary>Override it to refuse the back key, or to lead it elsewhere.</summary>
    protected virtual void OnClickBackButton() => HideRequest();

    protected override void OnCreated()
    {
        if (_backgroundCloseButton != null)
            _backgroundCloseButton.OnClick += HideRequest;

        Own(BackKey.For(this).Where(_ => IsShownNow).Subscribe(_ => OnClickBackButton()));
    }
}
