namespace Embermoor.Engine;

/// <summary>The transform of an interface object: anchors, pivot and size within the parent's rectangle.</summary>
public sealed class Rectangle : Transform
{
    internal Rectangle(SceneObject owner) : base(owner) { }

    /// <summary>Children came, went, were moved or switched.</summary>
    internal void ContentChanged() { }
}
