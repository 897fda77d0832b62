using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Markers;

/// <summary>Names something of the interface that the tutorial can point at.</summary>
public class TutorialHelperIdentifier : Component
{
    [Content] private string _objectName = "";
    [Content] private Vector2 _arrowOffset = Vector2.Zero;

    /// <summary>That of its object, if none is given.</summary>
    public string ObjectName => _objectName.Length > 0 ? _objectName : Name;
    public Vector2 ArrowOffset => _arrowOffset;

    public void SetObjectName(string name) => _objectName = name;
}

/// <summary>Names the button beside it, so that the tutorial can switch it on and off.</summary>
public sealed class TutorialHelperButton : Component
{
    [Content(Required = true)] private string _buttonName = "";

    public string ButtonName => _buttonName;

    /// <summary>Plain or extended.</summary>
    public Control? Button => Get<Control>();
}

/// <summary>Names an object, so that the tutorial can find it.</summary>
public sealed class TutorialHelperGameObject : Component
{
    [Content(Required = true)] private string _objectName = "";

    public string ObjectName => _objectName;
}
