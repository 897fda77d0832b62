using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.UI.Kit.Lists;

/// <summary>One tab of a <see cref="TabBar"/>.</summary>
public sealed class Tab : Component, IPointerClick
{
    [Content(Required = true)] private Toggle _toggle = null!;
    [Content] private SceneObject? _lockMark = null;
    [Content] private Label? _lockLevel = null;

    /// <summary>Active while the tab is chosen. Several tabs may share one.</summary>
    public SceneObject? Page { get; set; }

    public bool IsAvailable => Object.Active && _toggle.Interactable;

    private TabBar? Bar => Object.GetInParents<TabBar>();

    /// <param name="level">The level that unlocks the tab. Without one, only the lock is shown.</param>
    public void SetLocked(int? level = null)
    {
        _lockLevel?.Text = level == null ? "" : Translations.Get(LocalizationKeys.Kit.Level, level);
        ShowLock(true);
    }

    public void Unlock() => ShowLock(false);

    internal void Show(bool isChosen, SceneObject? keptPage = null)
    {
        _toggle.IsOn = isChosen;
        if (Page == null || Page == keptPage)
            return;

        if (Page.Get<BaseActiveUI>() is { } view)
            view.IsActive = isChosen;
        else
            Page.Active = isChosen;
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == 0 && _toggle.IsUsable)
            Bar?.Select(this);
    }

    // Only now, since the window has set the locked and the selected tabs by then.
    protected override void OnStarted() => Bar?.KeepOneSelected();

    protected override void OnDisabled()
    {
        if (!Object.Active)
            Bar?.KeepOneSelected();
    }

    private void ShowLock(bool isLocked)
    {
        _toggle.Interactable = !isLocked;
        _lockMark?.Active = isLocked;
        if (isLocked && _toggle.IsOn)
            Bar?.KeepOneSelected();
    }
}
