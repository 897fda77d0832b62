using System.Numerics;

namespace Embermoor.Meta.Mercenaries;

/// <param name="Position">Zero where the altar paid.</param>
public readonly record struct MercenaryCollectedEvent(long Amount, Vector3 Position, string Id, string From) : IEvent
{
    public MercenaryCollectedEvent(long amount, string id, string from) : this(amount, Vector3.Zero, id, from) { }
}

/// <param name="Id">Of his type.</param>
public readonly record struct MercenaryUpgradedEvent(
    MercenaryState MercenaryState, string Id, bool IsMaxUpgrade, bool MovedToAltar) : IEvent;

public readonly record struct MercenaryPlacedAtAltarEvent(string MercenaryId) : IEvent;

/// <param name="MercenariesId">Its owner fills it anew at the next collection: read it at once or copy it.</param>
public readonly record struct MercenariesChangedEvent(IReadOnlyList<string> MercenariesId) : IEvent;

public readonly record struct MercenariesAltarUpgradedEvent(AltarUpgradeData.UpgradeType UpgradeType, int UpgradedLevel) : IEvent;
public readonly record struct AltarRosterUpgradedEvent(IReadOnlyList<string> AwaitingMercenaries) : IEvent;
public readonly record struct CollectAllRewardFromAltarEvent : IEvent;
