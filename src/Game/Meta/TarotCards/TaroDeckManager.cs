using Embermoor.Core.Startup;
using Embermoor.Meta.BattlePass;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.TarotCards;

public enum TaroCardSlotType { None, LevelBased, Subscription, BattlePass }

/// <summary>Puts tarot cards into the slots of the deck. Empties the slots of the battle pass when its season ends.</summary>
public sealed class TaroDeckManager : Manager
{
    private static readonly EquipmentPlace[] BattlePassPlaces = [EquipmentPlace.Card6, EquipmentPlace.Card7];

    private readonly EquipmentManager _equipment;
    private readonly BattlePassManager _battlePass;

    public TaroDeckManager(
        IStateProvider state, ILog log, EventManager eventManager, EquipmentManager equipment, BattlePassManager battlePass)
        : base(state, log, eventManager)
    {
        (_equipment, _battlePass) = (equipment, battlePass);
        eventManager.SubscribeTo<BattlePassFinishedEvent>(OnBattlePassFinished);
        eventManager.SubscribeTo<GameStartedEvent>(OnGameStarted);
    }

    public static TaroCardSlotType GetSlotType(EquipmentPlace place) =>
        BattlePassPlaces.Contains(place) ? TaroCardSlotType.BattlePass
        : place == EquipmentPlace.Card8 ? TaroCardSlotType.Subscription
        : TaroCardSlotType.LevelBased;

    /// <summary>Puts a card into a slot of the deck. The card that was there goes back to the collection.</summary>
    public void Equip(EquipmentItemInfo card, EquipmentPlace place)
    {
        if (card.State.IsEquiped)
            return;

        _equipment.Unequip(place);
        _equipment.Equip(card, place);
        PushEvent(new TaroCardEquippedEvent(card.Data.ID));
    }

    public override void Dispose()
    {
        EventManager.UnSubscribeFrom<BattlePassFinishedEvent>(OnBattlePassFinished);
        EventManager.UnSubscribeFrom<GameStartedEvent>(OnGameStarted);
    }

    private void OnBattlePassFinished(BattlePassFinishedEvent e) => EmptyBattlePassSlots();

    /// <summary>
    /// Empties the battle pass's slots if its season is over, since a season that ended while the game was closed sends no event.
    /// </summary>
    private void OnGameStarted(GameStartedEvent e) => EmptyBattlePassSlots();

    private void EmptyBattlePassSlots()
    {
        // If the player had a second premium pass, the next season has used it, and the slots stay open.
        if (_battlePass.HasBoughtBattlePass)
            return;

        foreach (var place in BattlePassPlaces)
            _equipment.Unequip(place);
    }
}
