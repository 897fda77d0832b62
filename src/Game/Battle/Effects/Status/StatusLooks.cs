using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>What is seen of each status effect while it lasts.</summary>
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
    /// <summary>An aura looks like the effect that a single hit brings.</summary>
    public List<ActiveEffectKind> Kinds { get; set; } = [];

    /// <summary>Of its picture on whoever suffers it, an id in the battle's table.</summary>
    public string Picture { get; set; } = "";

    /// <summary>The picture hangs in the middle of the body, not at the feet.</summary>
    public bool AtHeart { get; set; }

    /// <summary>Of the numbers that tell its damage. None: that of plain hits.</summary>
    public Colour? NumberColour { get; set; }

    /// <summary>What flies along with a shot that carries it.</summary>
    public Template? Trail { get; set; }
}
