using Embermoor.Core.Texts;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit;

namespace Embermoor.UI.Windows;

/// <summary>
/// A pop-up on one of the frames. It doesn't wait in the queue and doesn't pause: it
/// lies inside the window that shows it, or over everything
/// on a canvas with an order of its own.
/// </summary>
public abstract class FramedPopUp : PopUpWindow
{
    /// <summary>Raised when the pop-up was hidden, whatever the reason.</summary>
    public event Action? Hidden;

    public WindowFrame WindowFrame => field ??= Get<WindowFrame>() ?? throw new InvalidOperationException($"{this} is built on no frame.");

    protected override UISounds ShowSound => WindowFrame.OpenSound;

    protected static string Translate(string key, params ReadOnlySpan<object?> arguments) => Translations.Get(key, arguments);

    /// <summary>
    /// Override this to update what the pop-up shows. Called when it opens, when the language has changed, and after the events of <see
    /// cref="RefreshOn"/>.
    /// </summary>
    protected virtual void Refresh() { }

    /// <summary>Calls <see cref="Refresh"/> after each event of this type. Use it once per type, in <see cref="OnCreated"/>.</summary>
    protected void RefreshOn<TEvent>() where TEvent : struct, IEvent => WindowFrame.InvalidateOn<TEvent>();

    /// <summary>Called when the player presses the close button or Escape, or clicks outside of a dialog.</summary>
    protected virtual void OnCloseRequested() => HideRequest();

    protected override void OnCreated()
    {
        base.OnCreated();
        WindowFrame.CloseRequested += OnCloseRequested;
        WindowFrame.Invalidated += Refresh;
        if (!IsRequested)
            Object.Active = false;
    }

    protected override Task ProcessShowAsync()
    {
        // The frame blocks the pointer while it opens, so the buttons don't have to be disabled.
        _canvasGroup.Interactable = true;
        Refresh();
        return WindowFrame.Opened;
    }

    protected override Task ProcessHideAsync()
    {
        WindowFrame.HideNestedPopUps();
        return Task.CompletedTask;
    }

    protected override void OnHidden() => Hidden?.Invoke();
    protected override void OnClickBackButton() => WindowFrame.PressBack();
}
