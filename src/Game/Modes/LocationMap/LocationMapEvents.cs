using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap;

public readonly record struct MapLocationTeleportEvent(string LocationType) : IEvent;

/// <param name="LocationType">"dungeon" or "hub".</param>
public readonly record struct TryTeleportEvent(Transform TeleportTransform, long TeleportCost, string LocationType) : IEvent;

public readonly record struct MapOfferCurrencyExchangeSuccessEvent : IEvent;
