using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Markers;

/// <summary>Tells the tutorial of a click on its object, or of the key that stands for one.</summary>
public sealed class TutorialHelperClicking : TutorialHelperIdentifier, IPointerClick
{
    public void PushObjectName() => RunningTutorial.Manager?.SetClickedObject(ObjectName);

    void IPointerClick.OnPointerClick(PointerEvent pointer) => PushObjectName();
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

    // A frame later, since a button that hides itself hears its click before the marker beside it does.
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
    /// <summary>Null while there is nobody to report to.</summary>
    public static TutorialManager? Manager =>
        !Application.IsQuitting && GameCore.Instance.TutorialManager is { IsEnable: true } tutorial ? tutorial : null;
}
