using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The directional light: sun or moon. The one enabled last applies; without one there is none.</summary>
public sealed class MainLight : Component
{
    /// <summary>The direction that the light comes from.</summary>
    public Vector3 From { get; set; } = new(-0.62f, 0.8f, -0.1f);
    public Colour Colour { get; set; } = new(0.92f, 0.74f, 0.54f);
    public float Intensity { get; set; } = 1;

    private protected override void EngineEnabled() => Runtime.Current.DrawSources.Lights.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.Lights.Remove(this);
}
