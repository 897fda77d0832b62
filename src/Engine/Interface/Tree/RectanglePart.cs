namespace Embermoor.Engine;

/// <summary>A component that shapes its rectangle or what lies in it. On an object of the world it does nothing.</summary>
public abstract class RectanglePart : Component
{
    /// <summary>Adds itself to the rectangle's parts while it is live, and removes itself afterwards.</summary>
    private protected abstract void Register(RectangleParts parts);

    /// <summary>Called after a property changed, and when the component is enabled or disabled.</summary>
    private protected virtual void Changed(Rectangle rectangle) => Interface.Redraw(rectangle);

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        if (IsLive && Object.Rectangle is { } rectangle)
            Changed(rectangle);
    }

    private protected override void EngineEnabled() => Refresh();
    private protected override void EngineDisabled() => Refresh();

    private void Refresh()
    {
        if (Object.Rectangle is not { } rectangle)
            return;

        Register(rectangle.Parts);
        Changed(rectangle);
    }
}
