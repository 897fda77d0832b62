using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Markers;

/// <summary>
/// Reports clicks on its object to the tutorial, including those made with a key. A grey button reports none: whoever can't pay yet still
/// needs to be led there.
/// </summary>
public sealed class TutorialHelperClicking : TutorialHelperIdentifier, IPointerClick
{
    private bool _isPressed;

    public void PushObjectName() => RunningTutorial.Manager?.SetClickedObject(ObjectName);

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        // The button handles the click first, and may have become grey by it.
        if (pointer.Button == 0 && (_isPressed || Get<Button>() == null))
            PushObjectName();
        _isPressed = false;
    }

    protected override void OnCreated() => Get<Button>()?.OnClick += () => _isPressed = true;
}

/// <summary>Tells the tutorial while the pointer is over its object.</summary>
public sealed class TutorialHelperButtonSelect : Component, IPointerEnter, IPointerExit
{
    [Content(Required = true)] private string _buttonName = "";

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => RunningTutorial.Manager?.SetSelectedObject(_buttonName);
    void IPointerExit.OnPointerExit(PointerEvent pointer) => RunningTutorial.Manager?.SetSelectedObject("");
}

/// <summary>Tells the tutorial while its object is active.</summary>
public sealed class TutorialHelperActiveGameObject : Component
{
    protected override void OnEnabled() => RunningTutorial.Manager?.AddActiveGameObject(Name);

    // One frame later: a button that hides itself handles the click before the marker on the same object does.
    protected override void OnDisabled()
    {
        var name = Name;
        if (RunningTutorial.Manager is not { } tutorial)
            return;

        Clock.Real.After(0, () =>
        {
            if (!IsLive)
                tutorial.RemoveActiveGameObject(name);
        });
    }
}

internal static class RunningTutorial
{
    /// <summary>The tutorial, or null if it is finished or switched off.</summary>
    public static TutorialManager? Manager =>
        !Application.IsQuitting && GameCore.Instance.TutorialManager is { IsEnable: true } tutorial ? tutorial : null;
}
