using Embermoor.Core.Startup;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.Heroes;

/// <summary>Manages the skins that the player owns. Which skin a hero wears is saved by the <see cref="HeroesManager"/>.</summary>
public sealed class HeroesSkinsManager(
    IStateProvider state, ILog log, EventManager eventManager, SkinsCommonData definitions, LazyDependency<ShopManager> shop,
    LazyDependency<HeroesManager> heroes)
    : StateManager<HeroesSkinsManagerStates>(state, log, eventManager), IProductSource
{
    public bool IsBought(string id) => Find(id) is { IsBought: true };
    public bool IsDiscovered(string id) => Find(id) is { IsDiscovered: true };
    public SkinData? GetSkinData(string id) => definitions.HeroesSkins.TryGetValue(id, out var skin) ? skin : null;
    public IReadOnlyList<string>? GetSkinsByHeroId(string heroId) => definitions.SkinsByHeroId.GetValueOrDefault(heroId);
    public int GetHeroSkinsCount(string heroId) => GetSkinsByHeroId(heroId)?.Count ?? 0;
    public List<string> GetSkinsId() => [.. definitions.HeroesSkins.Select(skin => skin.ID)];
    public IReadOnlyCollection<StoreEntity> GetStoreEntities() => definitions.HeroesSkins;
    public bool CanSkinBeApplied(string skinId, string heroId) => GetSkinData(skinId)?.TargetHeroId == heroId;

    public bool AreNewSkinsAvailableForHero(string heroId) =>
        GetSkinsByHeroId(heroId)?.Any(id => Find(id) is { IsDiscovered: false }) == true;

    public bool AreAnyNewSkinsAvailableForHeroes() => definitions.SkinsByHeroId.Keys.Any(AreNewSkinsAvailableForHero);

    /// <summary>Starts the purchase of a skin. Does nothing if the player doesn't own the skin's hero.</summary>
    public void BuySkin(string id)
    {
        if (GetSkinData(id) is { } skin && heroes.Value!.GetHeroState(skin.TargetHeroId) is { IsBought: true })
            shop.Value!.TryToBuySkin(skin, OnPurchased);
    }

    public void OnSkinDiscovered(string id)
    {
        if (Find(id) is not { } skin)
            return;

        skin.IsDiscovered = true;
        Save();
        PushEvent(new SkinDiscoveredEvent(id));
    }

    public void ApplyReward(IEnumerable<string> skinIds)
    {
        foreach (var id in skinIds)
            TryClaimSkin(id);
    }

    /// <summary>Gives the player a skin that was paid in the store earlier, as before a crash.</summary>
    public void ApplyPostponedPurchase(StoreEntity skin) => TryClaimSkin(skin.ID);

    protected override void CreateNewState()
    {
        _state = new HeroesSkinsManagerStates();
        MarkStateChanged();
    }

    protected override void OnStateLoaded()
    {
        foreach (var skin in definitions.HeroesSkins)
        {
            var isDefault = heroes.Value!.IsDefaultSkin(skin);
            if (_state.SkinStatesById.TryAdd(skin.ID, new SkinState { Id = skin.ID, IsBought = isDefault, IsDiscovered = isDefault }))
                Save();
        }
    }

    private SkinState? Find(string id) => _state.SkinStatesById.GetValueOrDefault(id);

    private bool TryClaimSkin(string id)
    {
        if (Find(id) is not { } skin)
            return false;

        skin.IsBought = true;
        Save();
        return true;
    }

    private void OnPurchased(SkinData skin, bool isSuccess, string? error) =>
        PushEvent(new SkinBoughtEvent(skin.TargetHeroId, skin.ID, isSuccess && TryClaimSkin(skin.ID)));
}

public sealed class HeroesSkinsManagerStates : TrackingState
{
    public Dictionary<string, SkinState> SkinStatesById { get; } = [];
}

public sealed class SkinState
{
    public required string Id { get; init; }
    public bool IsBought { get; set; }

    /// <summary>Whether the player has looked at this skin.</summary>
    public bool IsDiscovered { get; set; }
}
