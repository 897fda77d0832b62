namespace Embermoor.Meta.Roulette;

/// <param name="Cost">-1 when an advert paid.</param>
public readonly record struct RouletteRolledEvent(long Cost, string ItemId) : IEvent;
