using System.Numerics;
using Embermoor.Core;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Pickups;

/// <summary>
/// An item on the ground, with its name. The player owns it as soon as it flies to the hero, or when the scene ends before that.
/// </summary>
public sealed class EquipmentLootController : BaseLootController, IUpdate, IZoneListener
{
    private const float Chest = 1;
    private const float ScatterTime = 0.5f;

    /// <summary>Distance to the hero at which the item starts to shrink, so that it doesn't hide him, and its smallest scale.</summary>
    private const float ShrinkDistance = 4, SmallestScale = 0.3f;

    [Content] private float _moveSpeed = 15;
    [Content(Required = true)] private Label _label = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private SceneObject _background = null!;
    [Content(Required = true)] private ParticleColorByRarity _particleColorByRarity = null!;

    private InventoryItem? _pending;
    private string _itemId = "";
    private int _count;
    private Tween? _scatter, _jump;

    /// <summary>Called when the player gets the item, right before it is added.</summary>
    [Content(ByCodeOnly = true)]
    public Action? OnCredited { get; set; }

    /// <summary>Width of the item's name, in the units of its picture.</summary>
    public float NameWidth => _label.PreferredWidth;

    protected override string PoolName => Get<BattleAssetItem>()!.Id;

    public void SetupData(IInventoryItemData item, int count, VectorImage? icon, Transform collector, Action? collectSound)
    {
        Setup(collector, collectSound);
        (_itemId, _count, _pending) = (item.ID, count, new InventoryItem(item.ID, count));
        _label.Text = GetLabelText(GameCore.Instance.Localization.GetTranslation(item.Name), count);
        _label.Enabled = false;
        _icon.Picture = icon;
        _background.Active = item is MaterialData;
        Transform.LocalScale = Vector3.One;
        CollectWithoutDelay = item is EquipmentData { Kind: EquipmentType.Quest };
        if (item is EquipmentData { Rarity: var rarity })
            _particleColorByRarity.SetColorByRarity(rarity);
        else
            _particleColorByRarity.Disable();

        var offset = VisualRandom.InUnitCircle();
        _scatter = Transform.MoveTo(Transform.Position + new Vector3(offset.X, 0, offset.Y), ScatterTime)
            .Ease(Ease.CubicOut).OnEnd(OnSpawned);
    }

    /// <param name="height">Distance from the middle of the item's picture up to the name.</param>
    public void PlaceName(float height) => _label.Object.Rectangle!.AnchoredPosition = new Vector2(0, height);

    public void Jump(Vector3 target, float power, int count, float seconds)
    {
        _jump?.Stop();
        _jump = Transform.JumpTo(target, power, seconds, count);
    }

    public override void Collect()
    {
        Credit();
        IsCollected = true;
        _label.Enabled = false;
        _scatter?.Stop();
        _jump?.Stop();
    }

    public override void CollectInstantly() => OnCollected();

    public void Update()
    {
        if (!IsCollected)
            return;

        if (!Collector.Object.Exists())
        {
            OnCollected();
            return;
        }

        var way = Collector.Position + new Vector3(0, Chest, 0) - Transform.Position;
        Transform.LocalScale = new Vector3(Math.Clamp(way.Length() / ShrinkDistance, SmallestScale, 1));
        var step = _moveSpeed * Time.Delta;
        if (way.Length() <= step)
            OnCollected();
        else
            Transform.Position += Rotations.SafeNormalize(way) * step;
    }

    void IZoneListener.OnZoneEnter(Collider other)
    {
        if (other.Tag == Tags.Player)
            TryToCollect();
    }

    protected override void OnSpawned()
    {
        _label.Enabled = true;
        base.OnSpawned();
    }

    protected override void OnCollected()
    {
        Credit();
        base.OnCollected();
        GameCore.Instance.EventManager.PushEvent(new LootCollectedEvent(_itemId, _count));
    }

    protected override void OnQuit() => Credit();
    protected override void OnDestroyed() => Credit();

    private static string GetLabelText(string name, int count) => count < 2 ? name : $"{name} X{count}";

    private void Credit()
    {
        if (_pending is not { } item)
            return;

        _pending = null;
        ItemCredit.Add(GameCore.Instance, item, OnCredited);
    }
}
