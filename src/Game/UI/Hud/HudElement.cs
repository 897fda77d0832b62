using Embermoor.Core.Loading;
using Embermoor.Modes;
using Embermoor.UI.Unlocks;

namespace Embermoor.UI.Hud;

public enum HudPlace { Boosts, Quest, LeftEdge, TopMiddle, Purses, TopRight, Menu, BelowMenu, Belt, Skills }

/// <summary>A button or panel that a feature puts on the HUD.</summary>
public sealed class HudElement : FeatureObject
{
    public HudPlace Place { get; set; }

    /// <summary>Its row of <c>unlockUIButtons</c>. Without one it is there from the start.</summary>
    public string? UnlockKey { get; set; }

    /// <summary>Left out, it is hidden in the modes that its place names.</summary>
    public BattleModes? HiddenIn { get; set; }

    /// <summary>The features that are announced when they open, and then fly into this button.</summary>
    public List<BattleWindowType> Announces { get; set; } = [];
}
