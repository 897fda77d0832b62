using Embermoor.Core.Loading;
using Embermoor.Modes;
using Embermoor.UI.Unlocks;

namespace Embermoor.UI.Hud;

public enum HudPlace { Boosts, Quest, LeftEdge, TopMiddle, Purses, TopRight, Menu, BelowMenu, Belt, Skills }

/// <summary>A button or panel that a feature puts on the HUD.</summary>
public sealed class HudElement : FeatureObject
{
    public HudPlace Place { get; set; }

    /// <summary>
    /// The element's key in <c>unlockUIButtons</c>, which has the required level, such as "potions". Without a key, the element is
    /// always shown.
    /// </summary>
    public string? UnlockKey { get; set; }

    /// <summary>The modes in which the element is hidden. If this is empty, the setting of its <see cref="HudSlot"/> applies.</summary>
    public BattleModes? HiddenIn { get; set; }

    /// <summary>The features that this button opens. The announcement of such a feature flies to this button when it closes.</summary>
    public List<BattleWindowType> Announces { get; set; } = [];
}
