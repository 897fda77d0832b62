using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using R3;

namespace Embermoor.UI.Windows;

/// <summary>
/// Base class of the windows over the fight. Only <see cref="BattleWindowManagementController"/> shows them, but each hides itself. Derived
/// classes override the steps of showing and hiding, and call the base method first.
/// </summary>
public abstract class BattleWindow : Component
{
    [Content] private Button? _backgroundCloseButton = null;

    private PauseHold? _pause;
    private bool _isShown;

    /// <summary>Raised when the window was hidden.</summary>
    public event Action<BattleWindow>? WindowHidden;

    /// <summary>The class of the <see cref="IWindowData"/> that opens this window.</summary>
    public abstract Type DataType { get; }
    public abstract bool IsNeedToPauseGame { get; }

    /// <summary>Keeps the hidden window for the next request instead of destroying it.</summary>
    public bool KeepAlive { get; set; }

    /// <summary>True from when the window is fully shown until it is fully hidden.</summary>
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

    /// <summary>Hides the window. Does nothing if it is hidden already.</summary>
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

    /// <summary>
    /// Called when Escape is pressed while this window is the topmost layer. Hides the window by default; override this if the player has
    /// to make a choice.
    /// </summary>
    protected virtual void OnBackKey() => HideRequest();

    protected override void OnCreated() => Own(ConstDefaults.Controls.ClickBackButton(this).Subscribe(_ => OnBackKey()));

    protected override void OnStarted()
    {
        if (_backgroundCloseButton != null)
            _backgroundCloseButton.OnClick += HideRequest;
    }

    // The scene may be unloaded while the window is open.
    protected override void OnDestroyed() => ReleasePause();

    private void ReleasePause()
    {
        _pause?.Dispose();
        _pause = null;
    }
}

/// <summary>Base class of windows that are opened by one class of <see cref="IWindowData"/>.</summary>
public abstract class BattleWindow<T> : BattleWindow where T : class, IWindowData
{
    /// <summary>The data of the current request. Null while the window is hidden, and already during the steps of hiding.</summary>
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
