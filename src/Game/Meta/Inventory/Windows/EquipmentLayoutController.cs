using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Windows.Details;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>
/// The hero's equipment slots in the inventory. It equips, takes off and upgrades pieces when the details view asks for it.
/// </summary>
public sealed class EquipmentLayoutController : Component
{
    [Content(Required = true)] private EquipmentInfoView _infoView = null!;
    [Content(Required = true)] private ErrorController _error = null!;
    [Content] private List<EquipmentSlot> _slots = [];

    /// <summary>The piece for which the player is choosing a place.</summary>
    private EquipmentItemInfo? _waiting;

    public event Action<EquipmentSlot>? SlotSelected;
    public event Action<EquipmentSlot>? SlotUnSelected;
    public event Action<InventoryItemInfo>? ItemClicked;

    /// <summary>Raised with the piece for which the player has to choose a slot, and with null when the choice is over.</summary>
    public event Action<EquipmentItemInfo?>? ChoiceChanged;

    public bool IsChoosing => _waiting != null;
    public IEnumerable<EquipmentItemInfo> WornItems => _slots.Select(slot => slot.Info).OfType<EquipmentItemInfo>();

    private static EquipmentManager Equipment => GameCore.Instance.EquipmentManager;

    public static EquipmentType GetPlaceByType(EquipmentPlace place) => place switch
    {
        EquipmentPlace.Armor => EquipmentType.Armor,
        EquipmentPlace.RingLeft or EquipmentPlace.RingRight => EquipmentType.Ring,
        EquipmentPlace.PetLeft or EquipmentPlace.PetRight => EquipmentType.Pet,
        EquipmentPlace.Amulet => EquipmentType.Amulet,
        EquipmentPlace.Trophy => EquipmentType.Trophy,
        _ => EquipmentType.Weapon,
    };

    public void DisplaySlots()
    {
        var worn = Equipment.GetEquippedItems();
        foreach (var slot in _slots)
            slot.Set(worn.GetValueOrDefault(slot.Target));
    }

    public void MarkSelected(EquipmentState? selected)
    {
        foreach (var slot in _slots)
            slot.Chosen = selected != null && slot.Info?.State == selected;
    }

    /// <summary>Equips a piece in the only place for it or in a free one. Where several are taken, the player chooses.</summary>
    public void SetSlot(EquipmentItemInfo item)
    {
        var candidates = _slots.FindAll(slot => GetPlaceByType(slot.Target) == item.Data.Kind);
        if ((candidates.Count == 1 ? candidates[0] : candidates.Find(slot => slot.Info == null)) is { } target)
            Equip(target, item);
        else
            SetWaiting(item);
    }

    public void CancelChoice()
    {
        if (IsChoosing)
            SetWaiting(null);
    }

    protected override void OnCreated()
    {
        foreach (var slot in _slots)
        {
            slot.Clicked += OnSlotClicked;
            slot.Pointed += OnSlotPointed;
        }

        _infoView.UnequipClicked += OnUnequipClicked;
        _infoView.UpgradeClicked += Upgrade;
        _infoView.OnClickedAdsUpgrade += OnAdsUpgradeClicked;
    }

    private static bool HasScrollsForNextLevel(EquipmentItemInfo item) =>
        Equipment.CanUpgradeEquipment(item) && Equipment.ConditionCostScroll(item.Data.Kind, item.State.Level + 1);

    private void SetWaiting(EquipmentItemInfo? item)
    {
        _waiting = item;
        foreach (var slot in _slots)
            slot.IsOffered = GetPlaceByType(slot.Target) == item?.Data.Kind;

        ChoiceChanged?.Invoke(item);
    }

    /// <summary>Shows what the hero would gain and lose if the waiting piece went here.</summary>
    private void OnSlotPointed(EquipmentSlot slot)
    {
        if (slot.IsOffered)
            _infoView.Display(_waiting, slot.Info);
    }

    private void OnSlotClicked(EquipmentSlot slot)
    {
        var chosenFor = slot.IsOffered ? _waiting : null;
        CancelChoice();
        if (chosenFor != null)
            Equip(slot, chosenFor);
        else if (slot.Info != null)
            ItemClicked?.Invoke(slot.Info);
    }

    private void Equip(EquipmentSlot slot, EquipmentItemInfo item)
    {
        GameCore.Instance.StateProvider.SaveTogether(() =>
        {
            if (slot.Info != null)
                Unequip(slot);

            Equipment.Equip(item, slot.Target);
        });
        slot.Set(item);
        SlotSelected?.Invoke(slot);
        AudioController.Instance.PlaySound(UISounds.PrizeShow);
    }

    private void Unequip(EquipmentSlot slot)
    {
        Equipment.Unequip(slot.Target);
        slot.Set(null);
        SlotUnSelected?.Invoke(slot);
    }

    private void OnUnequipClicked(EquipmentState piece)
    {
        if (_slots.Find(slot => slot.Info?.State == piece) is { } slot)
            Unequip(slot);
    }

    private void Upgrade(EquipmentItemInfo item)
    {
        var level = item.State.Level;
        Equipment.UpgradeEquipment(item);
        if (item.State.Level > level)
            _infoView.PlayUpgradeAnimation();
    }

    private void OnAdsUpgradeClicked(EquipmentItemInfo item)
    {
        if (!HasScrollsForNextLevel(item) || !Equipment.IsPossibleShowAd(item))
            return;

        var isShown = GameCore.Instance.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, OnAdvertEnded, AdvertisingPlacementType.Equipment, TypeReward.EquipmentUpgrade, amount: 1);
        if (!isShown)
            _error.ShowError(Translations.Get(LocalizationKeys.Meta.Inventory.NoAdvert));

        void OnAdvertEnded(bool isWatched)
        {
            if (!isWatched || !HasScrollsForNextLevel(item))
                return;

            var core = GameCore.Instance;
            core.StateProvider.SaveTogether(() =>
            {
                core.AdvertisementManager.CountAvailableAdsUpgrade--;
                if (Equipment.GetShortageCoinsToUpgrade(item.State.Level + 1) is > 0 and var shortage)
                    core.AdvertisingRewardsManager.AddSoftCurrency(shortage);

                Upgrade(item);
            });
        }
    }
}
