using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>The visuals, colours and trails of all status effects.</summary>
public sealed class StatusLooks : Asset
{
    private readonly Dictionary<ActiveEffectKind, StatusLook> _byKind = [];

    public List<StatusLook> Looks { get; set; } = [];

    public StatusLook? Find(ActiveEffectKind kind) => _byKind.GetValueOrDefault(kind);

    protected override void OnLoaded()
    {
        foreach (var look in Looks)
        {
            foreach (var kind in look.Kinds)
                _byKind.Add(kind, look);
        }
    }
}

[Content]
public sealed class StatusLook
{
    /// <summary>The status effects that look like this. An aura shares the look of the effect that a single hit brings.</summary>
    public List<ActiveEffectKind> Kinds { get; set; } = [];

    /// <summary>Asset id of the visual on the fighter who has the effect.</summary>
    public string Picture { get; set; } = "";

    /// <summary>The picture hangs in the middle of the body, not at the feet.</summary>
    public bool AtHeart { get; set; }

    /// <summary>The icon beside the hero's bar while he has the effect.</summary>
    public VectorImage? Sign { get; set; }

    /// <summary>Colour of the effect's damage numbers. Without a value it is that of normal hits.</summary>
    public Colour? NumberColour { get; set; }

    /// <summary>The trail that is attached to projectiles with this effect.</summary>
    public Template? Trail { get; set; }
}
