using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Pickups;

[Content]
public sealed class RarityGlow
{
    public Rarity Rarity { get; set; }
    [Content(Required = true)] public SceneObject Glow { get; set; } = null!;

    /// <summary>Name of the UI kit's piece that frames the item, such as <c>Slot.Rare</c>.</summary>
    public string Piece { get; set; } = "";
}

/// <summary>A frame and a glow for each rarity, so that a great find is seen from afar.</summary>
public sealed class ParticleColorByRarity : Component
{
    [Content(Required = true)] private Image _frame = null!;
    [Content] private string _plainPiece = "";
    [Content] private List<RarityGlow> _glows = [];

    private SceneObject? _active;

    public void SetColorByRarity(Rarity rarity)
    {
        Disable();
        if (_glows.Find(entry => entry.Rarity == rarity) is not { } found)
            return;

        (_frame.Piece, _active) = (found.Piece, found.Glow);
        SetActiveVFX(true);
    }

    public void Disable()
    {
        SetActiveVFX(false);
        _frame.Piece = _plainPiece;
    }

    public void SetActiveVFX(bool isActive)
    {
        if (_active != null)
            _active.Active = isActive;
    }
}
