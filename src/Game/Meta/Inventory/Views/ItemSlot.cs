using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Tutorial.Markers;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>Shows an item or a reward as a tile or a card. Every <c>Set</c> replaces all that was shown before, marks included.</summary>
public sealed class ItemSlot : Component
{
    private const string EmptyPiece = "Slot.Empty";
    private const float PlaceholderAlpha = 0.25f;

    [Content(Required = true)] private InventoryItemViewColorSetter _colorSetter = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _caption = null!;
    /// <summary>The picture that replaces a missing icon.</summary>
    [Content] private VectorImage? _unknownIcon = null;
    [Content] private Label? _nameLabel = null;
    [Content] private Label? _rarityLabel = null;
    [Content] private SceneObject? _newMark = null;
    [Content] private SceneObject? _betterMark = null;
    [Content] private SceneObject? _lockMark = null;
    [Content] private SceneObject? _takenMark = null;
    [Content] private EquipNotification? _notificationEquip = null;
    [Content] private UpgradeNotification? _notificationUpgrade = null;

    /// <summary>Raised by a click, but only if the tile shows an owned item.</summary>
    public event Action<InventoryItemInfo>? Clicked;

    public ItemEntry? Entry { get; private set; }
    public InventoryItemInfo? Info { get; private set; }

    /// <summary>Whether owned equipment is marked when it can be worn or upgraded.</summary>
    public bool ShowNotifications { get; set; } = true;
    /// <summary>Whether an amount of 1 is written too, as "x1".</summary>
    public bool ForceAmount { get; set; }

    [Content(ByCodeOnly = true)]
    public string Caption
    {
        get => _caption.Text;
        set => (_caption.Text, _caption.Object.Active) = (value, value.Length > 0);
    }

    [Content(ByCodeOnly = true)]
    public bool IsNew { get => _newMark?.Active == true; set => _newMark?.Active = value; }

    /// <summary>Whether the piece is marked as better than the one that the hero wears.</summary>
    [Content(ByCodeOnly = true)]
    public bool IsBetter { get => _betterMark?.Active == true; set => _betterMark?.Active = value; }

    [Content(ByCodeOnly = true)]
    public bool IsLocked { get => _lockMark?.Active == true; set => _lockMark?.Active = value; }

    [Content(ByCodeOnly = true)]
    public bool IsTaken { get => _takenMark?.Active == true; set => _takenMark?.Active = value; }

    /// <summary>Whether the tile is highlighted as the selected one. A list with a selection sets this itself.</summary>
    [Content(ByCodeOnly = true)]
    public bool Chosen { get => Get<Button>()?.Chosen == true; set => Get<Button>()?.Chosen = value; }

    public void Set(IInventoryItemData item, long amount = 1) => Set(ItemEntry.Of(item, amount));

    public void Set(ItemEntry entry) => Show(entry, null, entry.GetAmountText(ForceAmount));

    /// <summary>Shows an owned item, with its level or quantity.</summary>
    public void Set(InventoryItemInfo info) => Show(ItemEntry.Of(info.Data), info, info.State switch
    {
        IMaterialState stack => $"X{stack.Quantity}",
        IEquipmentState piece => Translations.Get(LocalizationKeys.Meta.Inventory.LevelShort, piece.Level),
        _ => "",
    });

    /// <param name="placeholder">Shown faintly, to say what belongs here.</param>
    public void Clear(VectorImage? placeholder = null)
    {
        Show(null, null, "");
        Get<Image>()!.Piece = EmptyPiece;
        ShowIcon(placeholder, isFaint: true);
    }

    /// <summary>
    /// Updates the marks that say whether the shown equipment can be worn or upgraded. Call it when money, scrolls or the worn equipment
    /// have changed.
    /// </summary>
    public void UpdateNotification()
    {
        var item = ShowNotifications ? Info as EquipmentItemInfo : null;
        var canBeWorn = _notificationEquip?.UpdateNotification(item) == true;
        _notificationUpgrade?.UpdateNotification(canBeWorn ? null : item);
    }

    public void SetTutorialId(string id) => (Get<TutorialHelperClicking>() ?? Object.Add<TutorialHelperClicking>()).SetObjectName(id);

    /// <summary>Lets the tooltip tell what the entry is.</summary>
    public static void Explain(ItemEntry? entry, Tooltip? tooltip)
    {
        if (tooltip == null)
            return;

        var hasDescription = entry is { DescriptionKey.Length: > 0 };
        tooltip.TextKey = hasDescription ? LocalizationKeys.Items.About : entry?.NameKey ?? "";
        tooltip.Arguments = hasDescription ? [entry!.Name, entry.Description] : [];
    }

    protected override void OnCreated() => Get<Button>()?.OnClick += OnClicked;

    private void Show(ItemEntry? entry, InventoryItemInfo? info, string caption)
    {
        (Entry, Info, Caption) = (entry, info, caption);
        IsNew = IsBetter = IsLocked = IsTaken = false;
        _colorSetter.Set(entry?.Rarity ?? Rarity.Common);
        ShowIcon(entry?.Icon ?? _unknownIcon, isFaint: false);
        _nameLabel?.Text = entry?.Name ?? "";
        _rarityLabel?.Text = entry?.RarityName ?? "";
        Get<ItemInfoButton>()?.SetEntry(entry);
        Explain(entry, Get<Tooltip>());
        UpdateNotification();
    }

    private void ShowIcon(VectorImage? picture, bool isFaint) =>
        (_icon.Picture, _icon.Grey, _icon.Alpha, _icon.Object.Active) = (picture, isFaint, isFaint ? PlaceholderAlpha : 1, picture != null);

    private void OnClicked()
    {
        if (Info != null)
            Clicked?.Invoke(Info);
    }
}
