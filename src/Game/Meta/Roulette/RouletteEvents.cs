namespace Embermoor.Meta.Roulette;

/// <param name="Cost">The price in crystals, or -1 if an advert paid.</param>
public readonly record struct RouletteRolledEvent(long Cost, string ItemId) : IEvent;
