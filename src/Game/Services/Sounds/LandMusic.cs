using Embermoor.Engine;

namespace Embermoor.Services.Sounds;

/// <summary>The music of a chapter outside of its hub.</summary>
public sealed class LandMusic : Component
{
    [Content(Required = true)] public AudioAsset Wilds { get; set; } = null!;

    /// <summary>Prepares the music early, since rendering it takes seconds and the hero leaves the hub soon.</summary>
    protected override void OnStarted() => Wilds.Prepare();
}
