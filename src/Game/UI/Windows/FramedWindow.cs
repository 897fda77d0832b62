using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Services.Sounds;

namespace Embermoor.UI.Windows;

/// <summary>A window whose template builds on one of the frames in content/Interface/Frames.</summary>
public abstract class FramedWindow<T> : BattleWindow<T> where T : class, IWindowData
{
    public override bool IsNeedToPauseGame => true;

    public WindowFrame WindowFrame => field ??= Get<WindowFrame>() ?? throw new InvalidOperationException($"{this} is built on no frame.");

    protected static string Translate(string key, params ReadOnlySpan<object?> arguments) => Translations.Get(key, arguments);

    /// <summary>
    /// Override this to update what the window shows. Called when it opens, when the language has changed, and after the events of <see
    /// cref="RefreshOn"/>.
    /// </summary>
    protected virtual void Refresh() { }

    /// <summary>Calls <see cref="Refresh"/> after each event of this type. Use it once per type, in <see cref="OnCreated"/>.</summary>
    protected void RefreshOn<TEvent>() where TEvent : struct, IEvent => WindowFrame.InvalidateOn<TEvent>();

    /// <summary>Called when the player presses the close button or Escape, or clicks outside of a dialog.</summary>
    protected virtual void OnCloseRequested() => HideRequest();

    /// <summary>Closes this window, then opens another one.</summary>
    protected void SwitchTo(IWindowData other)
    {
        HideRequest();
        GameCore.Instance.EventManager.PushEvent(new BattleShowWindowEvent(other));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        WindowFrame.CloseRequested += OnCloseRequested;
        WindowFrame.Invalidated += Refresh;
    }

    protected override void ProcessShow()
    {
        base.ProcessShow();
        Refresh();
    }

    protected override void PrepareForHiding()
    {
        base.PrepareForHiding();
        WindowFrame.HideNestedPopUps();
    }

    protected override void PlaySound() => AudioController.Instance.PlaySound(WindowFrame.OpenSound);
    protected override void OnBackKey() => WindowFrame.PressBack();
}
