namespace Embermoor.Engine;

/// <summary>
/// Keeps pointer and keys working while it is enabled, whoever has switched <see cref="Pointer.Enabled"/> off. Only for a layer that
/// covers the whole screen above all others, and that the game waits for.
/// </summary>
public sealed class InputOverride : Component
{
    private protected override void EngineEnabled() => Runtime.Current.Pointer.Overrides++;
    private protected override void EngineDisabled() => Runtime.Current.Pointer.Overrides--;
}
