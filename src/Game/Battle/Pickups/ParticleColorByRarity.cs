using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Pickups;

[Content]
public sealed class RarityGlow
{
    public Rarity Rarity { get; set; }
    [Content(Required = true)] public SceneObject Glow { get; set; } = null!;
}

/// <summary>One glow for each rarity, so that a great find is seen from afar.</summary>
public sealed class ParticleColorByRarity : Component
{
    [Content] private List<RarityGlow> _glows = [];

    private SceneObject? _active;

    public void SetColorByRarity(Rarity rarity)
    {
        Disable();
        _active = _glows.Find(entry => entry.Rarity == rarity)?.Glow;
        SetActiveVFX(true);
    }

    public void Disable() => SetActiveVFX(false);

    public void SetActiveVFX(bool isActive)
    {
        if (_active != null)
            _active.Active = isActive;
    }
}
