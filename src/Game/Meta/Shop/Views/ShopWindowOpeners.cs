using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Badges;
using Embermoor.UI.Unlocks;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop.Views;

/// <summary>Lists the shop's sections with the levels that unlock them.</summary>
public sealed class ShopButtonSettings : Asset
{
    public List<ShopTypeWithLevelToUnlock> Sections { get; set; } = [];

    public List<ShopType> GetUnlocked()
    {
        var (level, ladder) = (GameCore.Instance.BattleManager.Progression.Level, GameCore.Instance.DefsManager.CommonData.UnlockUIButtons);
        return [.. Sections.Where(section => level >= ladder.GetLevel(section.LevelToUnlockKey)).Select(section => section.ShopType)];
    }
}

[Content]
public sealed class ShopTypeWithLevelToUnlock
{
    public ShopType ShopType { get; set; }

    /// <summary>The key of the row in <c>unlockUIButtons</c> whose level unlocks the section, such as "shop_chests".</summary>
    public string LevelToUnlockKey { get; set; } = "";
}

/// <summary>Base class of the buttons that open the shop. Hidden until the player's level unlocks a section.</summary>
public abstract class ShopWindowOpenerBase : OpenBattleWindowButton
{
    [Content(Required = true)] private ShopButtonSettings _shopButtonSettings = null!;
    [Content] private bool _checkUnlockLevel = true;

    protected List<ShopType> ActiveShopTypes { get; private set; } = [];

    protected virtual void UpdateOnLevelUp() => PopulateActiveShops();

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        PopulateActiveShops();
    }

    private void OnLevelChanged(LevelChangedEvent e) => UpdateOnLevelUp();

    private void PopulateActiveShops()
    {
        ActiveShopTypes = _shopButtonSettings.GetUnlocked();
        Object.SetHidden(this, _checkUnlockLevel && ActiveShopTypes.Count == 0);
    }
}

/// <summary>A button that opens the shop with some of its sections, or at a certain one.</summary>
public sealed class ShopWindowOpener : ShopWindowOpenerBase
{
    [Content] private bool _openAll = false;
    [Content] private List<ShopType> _shopTypes = [];
    [Content] private ShopType _scrollToShop = ShopType.None;

    protected override IWindowData WindowData => new ShopWindowData(_openAll ? ActiveShopTypes : _shopTypes, _scrollToShop);
}

/// <summary>The shop's button on the HUD.</summary>
public sealed class ShopWindowOpenerByLevelWithNotification : ShopWindowOpenerBase
{
    [Content(Required = true)] private Notification _notification = null!;

    /// <summary>
    /// Turns on the badge when the hero gains a level. With a notification group, only if a section unlocks or the group has a badge.
    /// </summary>
    [Content] private bool _hasNotification = false;

    /// <summary>Whether <see cref="ShopButtonNotificationEvent"/> turns the badge on and off and sets its colour.</summary>
    [Content] private bool _hasEventNotification = false;

    [Content] private NotificationGroup? _notificationGroup = null;

    protected override IWindowData WindowData => new ShopWindowData(ActiveShopTypes, ShopType.None);

    protected override void ButtonPressed()
    {
        _notification.IncrementCounter();
        base.ButtonPressed();
    }

    protected override void OnStarted()
    {
        if (_hasEventNotification)
            GameCore.Instance.EventManager.SubscribeTo<ShopButtonNotificationEvent>(OnNotification);

        if (_notificationGroup == null)
            return;

        _notification.SetActive(_notificationGroup.HasActiveNotifications());
        TakeGroupColor();
    }

    protected override void UpdateOnLevelUp()
    {
        var known = ActiveShopTypes.Count;
        base.UpdateOnLevelUp();
        if (ActiveShopTypes.Count == known && _notificationGroup?.HasActiveNotifications() == false)
            return;

        TakeGroupColor();
        if (_hasNotification)
            _notification.SetActiveSilently(true);
    }

    private void TakeGroupColor()
    {
        if (_notificationGroup?.HasNotificationOfColor(NotificationIconColor.Red) is { } isRed)
            _notification.SetViewColor(isRed ? NotificationIconColor.Red : NotificationIconColor.Green);
    }

    private void OnNotification(ShopButtonNotificationEvent e)
    {
        _notification.SetViewColor(e.Color);
        _notification.SetActive(e.HasNotification);
    }
}

/// <summary>The zone at a stall, which opens one section of the shop.</summary>
public sealed class ShopWindowTrigger : WindowByPlayerTrigger
{
    [Content] private ShopType _shopType = ShopType.ChestPack;

    protected override IWindowData WindowData => new ShopWindowData(_shopType);
}
