namespace Embermoor.Engine;

/// <summary>What an object wants from the layout group above it.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>Below 0: as large as its content, or as it is.</summary>
    public float PreferredWidth { get; set => Change(ref field, value); } = -1;
    public float PreferredHeight { get; set => Change(ref field, value); } = -1;

    /// <summary>Its part of the space that a row or column has left.</summary>
    public float Share { get; set => Change(ref field, value); }

    /// <summary>The layout passes it over.</summary>
    public bool Ignored { get; set => Change(ref field, value); }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsLive)
            Interface.SizeWritten(Object.Rectangle!);
    }

    private protected override void EngineEnabled()
    {
        if (Object.Rectangle is not { } rectangle)
            return;
        rectangle.Parts.Element = this;
        Interface.SizeWritten(rectangle);
    }

    private protected override void EngineDisabled()
    {
        if (Object.Rectangle is { } rectangle)
            rectangle.Parts.Element = null;
    }
}
