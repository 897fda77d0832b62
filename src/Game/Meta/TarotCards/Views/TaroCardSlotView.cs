using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.TarotCards.Views;

/// <summary>A place of the deck: locked, free, or with a card.</summary>
public sealed class TaroCardSlotView : Component
{
    [Content(Required = true)] private TaroCardSlotsUnlockLevelsTable _unlockLevelsTable = null!;
    [Content(Required = true)] private PlaceLockView _lock = null!;
    [Content(Required = true)] private SceneObject _availableGo = null!;
    [Content(Required = true)] private TaroCardSelectionButton _cardButton = null!;
    [Content(Required = true)] private SceneObject _replaceHint = null!;

    /// <summary>Raised by a click on the card in this slot.</summary>
    public event Action<TaroCardSlotView>? OnClicked;

    public EquipmentPlace EquipmentPlace { get; set; }
    public TaroCard? Card { get; private set; }
    public bool IsUnlocked => _unlockLevelsTable.IsUnlocked(EquipmentPlace);

    public void Set(TaroCard? card, bool isChosen, bool isReplacing)
    {
        Card = card;
        _cardButton.Object.Active = card != null;
        _availableGo.Active = card == null && IsUnlocked;
        _lock.Object.Active = card == null && !IsUnlocked;
        _replaceHint.Active = isReplacing && card != null && IsUnlocked;
        if (card != null)
            _cardButton.SetupView(card, isChosen);

        switch (TaroDeckManager.GetSlotType(EquipmentPlace))
        {
            case TaroCardSlotType.BattlePass:
                _lock.ShowBattlePass();
                break;
            case TaroCardSlotType.Subscription:
                _lock.ShowSubscription();
                break;
            default:
                _lock.ShowLevel(_unlockLevelsTable.GetUnlockLevel(EquipmentPlace));
                break;
        }
    }

    protected override void OnCreated() => _cardButton.Button.OnClick += () => OnClicked?.Invoke(this);
}

public sealed class TaroCardSlotsUnlockLevelsTable : Asset
{
    [Content] private List<TaroCardSlotUnlockLevel> _rows = [];

    /// <summary>The player level that unlocks a slot of the deck. 0 for a slot without a row.</summary>
    public int GetUnlockLevel(EquipmentPlace place) => _rows.Find(row => row.Place == place)?.Level ?? 0;

    public bool IsUnlocked(EquipmentPlace place) => TaroDeckManager.GetSlotType(place) switch
    {
        TaroCardSlotType.BattlePass => GameCore.Instance.BattlePassManager.HasBoughtBattlePass,
        TaroCardSlotType.Subscription => GameCore.Instance.SubscriptionStateManager.HasSubscription,
        _ => GameCore.Instance.BattleManager.Progression.Level >= GetUnlockLevel(place),
    };
}

[Content]
public sealed class TaroCardSlotUnlockLevel
{
    public EquipmentPlace Place { get; set; }
    public int Level { get; set; }
}
