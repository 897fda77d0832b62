using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using R3;

namespace Embermoor.UI.Windows;

/// <summary>
/// A window over the fight. Only <see cref="BattleWindowManagementController"/> shows it; it hides itself. Windows override the steps
/// and call the base step first.
/// </summary>
public abstract class BattleWindow : Component
{
    [Content] private Button? _backgroundCloseButton = null;

    private PauseHold? _pause;
    private bool _isShown;

    /// <summary>Raised once for each time it hides.</summary>
    public event Action<BattleWindow>? WindowHidden;

    /// <summary>The record that asks for this window.</summary>
    public abstract Type DataType { get; }
    public abstract bool IsNeedToPauseGame { get; }

    /// <summary>Used again for the next request, instead of being built anew.</summary>
    public bool KeepAlive { get; set; }

    /// <summary>From the end of showing to the end of hiding.</summary>
    public bool IsActive { get; private set; }

    protected BattleWindowManagementController Manager { get; private set; } = null!;
    protected Canvas Canvas { get; private set; } = null!;

    public void Init(BattleWindowManagementController manager)
    {
        Manager = manager;
        Canvas = Get<Canvas>()!;
        Object.Active = false;
    }

    public virtual void ShowRequest(IWindowData data)
    {
        _isShown = true;
        PrepareForShowing();
        ProcessShow();
        FinalizeShowing();
        PlaySound();
        IsActive = true;
    }

    /// <summary>Does nothing when it is hidden already.</summary>
    public virtual void HideRequest()
    {
        if (!_isShown)
            return;

        _isShown = false;
        PrepareForHiding();
        ProcessHide();
        FinalizeHiding();
        IsActive = false;
        if (!KeepAlive)
            Object.Destroy();
    }

    protected virtual void PlaySound() => AudioController.Instance.PlaySound(UISounds.WindowShow);

    protected virtual void PrepareForShowing()
    {
        if (IsNeedToPauseGame)
            _pause ??= GameCore.Instance.PauseManager.Hold();

        Object.Active = true;
    }

    protected virtual void ProcessShow() { }
    protected virtual void FinalizeShowing() { }
    protected virtual void PrepareForHiding() { }
    protected virtual void ProcessHide() { }

    protected virtual void FinalizeHiding()
    {
        Object.Active = false;
        ReleasePause();
        WindowHidden?.Invoke(this);
        GameCore.Instance.StateProvider.Save(async: true);
    }

    /// <summary>Escape, while nothing lies over the window. Override it where the player has to decide something.</summary>
    protected virtual void OnBackKey() => HideRequest();

    protected override void OnCreated() => Own(ConstDefaults.Controls.ClickBackButton(this).Subscribe(_ => OnBackKey()));

    protected override void OnStarted()
    {
        if (_backgroundCloseButton != null)
            _backgroundCloseButton.OnClick += HideRequest;
    }

    // It may go with its scene while it is open.
    protected override void OnDestroyed() => ReleasePause();

    private void ReleasePause()
    {
        _pause?.Dispose();
        _pause = null;
    }
}

/// <summary>A window for one kind of record.</summary>
public abstract class BattleWindow<T> : BattleWindow where T : class, IWindowData
{
    /// <summary>The record of this showing. Null while the window is hidden, and already in the steps of hiding.</summary>
    protected T? WindowData { get; private set; }

    public sealed override Type DataType => typeof(T);

    public override void ShowRequest(IWindowData data)
    {
        if (data is not T own)
            return;

        WindowData = own;
        base.ShowRequest(data);
    }

    public override void HideRequest()
    {
        WindowData = null;
        base.HideRequest();
    }
}
