using System.Numerics;

namespace Embermoor.Meta.Mercenaries;

/// <param name="Position">Where the hero collected the income; zero if he did so at the altar.</param>
public readonly record struct MercenaryCollectedEvent(long Amount, Vector3 Position, string Id, string From) : IEvent
{
    public MercenaryCollectedEvent(long amount, string id, string from) : this(amount, Vector3.Zero, id, from) { }
}

/// <param name="Id">The type of the mercenary.</param>
public readonly record struct MercenaryUpgradedEvent(
    MercenaryState MercenaryState, string Id, bool IsMaxUpgrade, bool MovedToAltar) : IEvent;

public readonly record struct MercenaryPlacedAtAltarEvent(string MercenaryId) : IEvent;

/// <param name="MercenariesId">The types with new income. The next income fills the same list again, so read it at once or copy it.</param>
public readonly record struct MercenariesChangedEvent(IReadOnlyList<string> MercenariesId) : IEvent;

public readonly record struct MercenariesAltarUpgradedEvent(AltarUpgradeData.UpgradeType UpgradeType, int UpgradedLevel) : IEvent;
public readonly record struct AltarRosterUpgradedEvent(IReadOnlyList<string> AwaitingMercenaries) : IEvent;
public readonly record struct CollectAllRewardFromAltarEvent : IEvent;
