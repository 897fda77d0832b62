using Embermoor.Battle.Actors.Visitors;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Merchants.Views;

/// <summary>
/// The spot in the hub where a merchant can be summoned. It shows his shadow with the price, and spawns him after the payment.
/// </summary>
public sealed class ShopSpawnController : Component
{
    /// <summary>
    /// How long the new merchant's zone stays disabled. The hero stands in it, and its window would cover the merchant's entrance.
    /// </summary>
    private const double SecondsUntilOpen = 2;

    [Content(Required = true)] private SceneObject _body = null!;
    [Content(Required = true)] private ObjectSpawnAnimatorController _spawnAnimatorController = null!;
    [Content(Required = true)] private ShopSpawnWindowTrigger _shopSpawnWindowTrigger = null!;
    [Content(Required = true)] private SceneObject _sign = null!;
    [Content(Required = true)] private LocalizationText _name = null!;
    [Content(Required = true)] private Image _icon = null!;

    /// <summary>
    /// The part of the sign that is shown while the hero's level is too low. Afterwards, <see cref="_onceOpen"/> is shown instead.
    /// </summary>
    [Content(Required = true)] private SceneObject _whileShut = null!;
    [Content(Required = true)] private LocalizationText _level = null!;
    [Content(Required = true)] private List<SceneObject> _onceOpen = [];
    [Content(Required = true)] private Label _cost = null!;
    [Content(Required = true)] private Image _costIcon = null!;
    [Content(Required = true)] private CurrencyIcons _currencyIcons = null!;
    [Content] private Particles? _effect = null;

    private SceneObject? _spawned;

    public string ShopSpawnType { get; set; } = "";
    public Template? Shop { get; set; }

    private static ShopSpawnsManager Merchants => GameCore.Instance.ShopSpawnsManager;

    public void OnStageLoaded()
    {
        if (!Merchants.GetShopSpawnStateByType(ShopSpawnType).IsBought)
            return;

        _shopSpawnWindowTrigger.Disable();
        SpawnShop();
        HideShopSpawn();
    }

    public void OnBought()
    {
        _shopSpawnWindowTrigger.Disable();
        _sign.Active = false;
        _effect?.Play();
        _spawnAnimatorController.Hide(HideShopSpawn);

        var shop = SpawnShop();
        shop.Get<ObjectSpawnAnimatorController>()?.Show();
        if (shop.Get<Collider>() is not { } zone)
            return;

        zone.Enabled = false;
        zone.After(SecondsUntilOpen, () => zone.Enabled = true);
    }

    /// <summary>Spawns the merchant beside this object, not below it, since this object is disabled afterwards.</summary>
    public SceneObject SpawnShop() => _spawned ??= Shop!.Spawn(Transform.Position, Transform.Rotation, Object.Parent);

    protected override void OnCreated()
    {
        var merchant = Merchants.GetShopSpawnCommonData(ShopSpawnType);
        _name.ChangeLocalizationKey(merchant.Name);
        _icon.Picture = Content.Load<VectorImage>(merchant.ShopSpawnIconId);
        _level.SetLocalizationArgs(merchant.HeroLevel);
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelUp);
        OnLevelUp(default);
    }

    protected override void OnDestroyed()
    {
        if (_spawned.Exists())
            _spawned.Destroy();
    }

    private void OnLevelUp(LevelChangedEvent e)
    {
        var merchant = Merchants.GetShopSpawnCommonData(ShopSpawnType);
        var (currency, price) = merchant.CurrencyCost.Single();
        _body.Active = Merchants.IsVisible(merchant);
        _whileShut.Active = Merchants.IsNeedHeroLevel(merchant);
        foreach (var part in _onceOpen.Where(part => part.Exists()))
            part.Active = !_whileShut.Active;

        (_cost.Text, _costIcon.Picture) = ($"{price}", _currencyIcons.Get(currency, CurrencyViewPlacement.SummonNpc));
    }

    private void HideShopSpawn() => Object.Active = false;
}
