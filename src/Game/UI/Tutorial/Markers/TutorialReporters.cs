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
    protected override void OnDisabled() => RunningTutorial.Manager?.RemoveActiveGameObject(Name);
}

internal static class RunningTutorial
{
    /// <summary>Null while there is nobody to report to.</summary>
    public static TutorialManager? Manager =>
        !Application.IsQuitting && GameCore.Instance.TutorialManager is { IsEnable: true } tutorial ? tutorial : null;
}
