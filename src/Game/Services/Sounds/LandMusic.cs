using Embermoor.Engine;

namespace Embermoor.Services.Sounds;

/// <summary>What plays in a land outside of its hub.</summary>
public sealed class LandMusic : Component
{
    [Content(Required = true)] public AudioAsset Wilds { get; set; } = null!;

    /// <summary>Rendering takes seconds, and the hero is soon out of his hub.</summary>
    protected override void OnStarted() => Wilds.Prepare();
}
