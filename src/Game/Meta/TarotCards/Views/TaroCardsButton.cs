using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Windows;
using Embermoor.UI.Unlocks;

namespace Embermoor.Meta.TarotCards.Views;

/// <summary>The inventory's button to the deck. It has a badge while a card is new or can be upgraded.</summary>
public sealed class TaroCardsButton : Component
{
    public const string UnlockKey = "taro_card_deck";

    [Content(Required = true)] private SceneObject _notification = null!;
    [Content(Required = true)] private SceneObject _upgradeMark = null!;

    private IDisposable? _changes;

    public static bool IsUnlocked =>
        GameCore.Instance.BattleManager.Progression.Level >= GameCore.Instance.DefsManager.CommonData.UnlockUIButtons.GetLevel(UnlockKey);

    public static bool HasNewCards => IsUnlocked && GameCore.Instance.TaroCardsManager.HasNewCards;
    public static bool CanUpgrade => IsUnlocked && GameCore.Instance.TaroCardsManager.HasUpgradableCards;

    protected override void OnEnabled()
    {
        _changes = InventoryChanges.Subscribe(SetupNotification);
        SetupNotification();
    }

    protected override void OnDisabled() => _changes?.Dispose();

    private void SetupNotification() => (_notification.Active, _upgradeMark.Active) = (HasNewCards, CanUpgrade);
}
