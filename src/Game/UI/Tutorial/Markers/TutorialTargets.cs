using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Markers;

/// <summary>Gives a widget a name, so that the tutorial can point at it.</summary>
public class TutorialHelperIdentifier : Component
{
    [Content] private string _objectName = "";
    [Content] private Vector2 _arrowOffset = Vector2.Zero;

    /// <summary>The name of the marker. By default the name of the object.</summary>
    public string ObjectName => _objectName.Length > 0 ? _objectName : Name;
    public Vector2 ArrowOffset => _arrowOffset;

    public void SetObjectName(string name) => _objectName = name;
}

/// <summary>Gives the button on the same object a name, so that the tutorial can enable and disable it.</summary>
public sealed class TutorialHelperButton : Component
{
    [Content(Required = true)] private string _buttonName = "";

    public string ButtonName => _buttonName;

    /// <summary>The button on the same object, of any class.</summary>
    public Control? Button => Get<Control>();
}

/// <summary>Names an object, so that the tutorial can find it.</summary>
public sealed class TutorialHelperGameObject : Component
{
    [Content(Required = true)] private string _objectName = "";

    public string ObjectName => _objectName;
}
