using Embermoor.Meta.Shop;

namespace Embermoor.Meta.Offers;

public readonly record struct ShowOfferIconEvent(string OfferId, bool UseTimer) : IEvent;
public readonly record struct HideOfferIconEvent(string OfferId) : IEvent;
public readonly record struct DiscardOfferEvent(string OfferId) : IEvent;
public readonly record struct OfferWindowShowedEvent(string WindowName) : IEvent;
public readonly record struct OfferBoughtEvent(OfferPackData Data) : IEvent;
public readonly record struct OfferTimeIsOverEvent(OfferPackData Data) : IEvent;
