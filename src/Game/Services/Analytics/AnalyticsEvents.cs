using Embermoor.Meta.Shop;

namespace Embermoor.Services.Analytics;

// Events of AnalyticsManager: what it counts itself, and what doesn't come from the event bus. So every analytics event has a record.

/// <param name="Number">Sessions before this one.</param>
public readonly record struct SessionStartedEvent(int Number) : IEvent;

/// <param name="Number">Sessions including this one.</param>
public readonly record struct SessionLoadedEvent(TimeSpan LoadingTime, int Number) : IEvent;

public readonly record struct PaymentCountedEvent(StoreEntity Product, int Number) : IEvent;
public readonly record struct LongLifetimeReachedEvent : IEvent;
public readonly record struct HeroLevelReachedEvent(int Level) : IEvent;
public readonly record struct LowMemoryEvent : IEvent;

public readonly record struct ConversionDataEvent(string? ADNetwork, string? CampaignName) : IEvent;
