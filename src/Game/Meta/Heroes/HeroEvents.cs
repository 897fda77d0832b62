namespace Embermoor.Meta.Heroes;

/// <param name="PriceData">The price that was not met; null if the purchase failed for another reason.</param>
public readonly record struct HeroBuyingRefusedEvent(HeroPriceData? PriceData) : IEvent;

public readonly record struct HeroBoughtEvent(string HeroId) : IEvent;
public readonly record struct HeroChangedEvent(string HeroId) : IEvent;
public readonly record struct HeroGlobalChangedEvent : IEvent;
public readonly record struct HeroUpgradedEvent(string HeroId, int HeroLevel, int SoftPrice, int HeroProgressPrice) : IEvent;

// Skins
public readonly record struct HeroSkinSelectedEvent(string HeroId, string SkinId) : IEvent;
public readonly record struct SkinBoughtEvent(string HeroId, string SkinId, bool IsSuccess) : IEvent;
public readonly record struct SkinChangedEvent : IEvent;
public readonly record struct SkinDiscoveredEvent(string Id) : IEvent;

// The heroes' stage
public readonly record struct Meta_InventoryCameraBackgroundVisibilityRequest(bool IsVisible) : IEvent;
public readonly record struct SetPetVisibilityEvent(bool IsVisible) : IEvent;
