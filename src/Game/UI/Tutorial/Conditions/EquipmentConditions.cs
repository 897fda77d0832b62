using Embermoor.Meta.Fusion;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Inventory;

namespace Embermoor.UI.Tutorial.Conditions;

/// <summary>True if there is equipment in the inventory, while the hero still wears only what he started with.</summary>
public sealed class ConditionAvailableEquipmentData : ConditionBaseData
{
    public bool Enable { get; set; }
    public bool CheckAllEquipment { get; set; }
    public List<EquipmentType> EquipmentTypes { get; set; } = [];
    public override bool IsNullOrEmpty => !Enable;

    public override bool CheckCondition(ConditionContext context)
    {
        var defaults = context.Get<HeroesManager>().GetCurrentHeroData().Equipments;
        var pieces = context.Get<InventoryManager>().GetEquipment()
            .Where(piece => piece.Data.Kind != EquipmentType.Quest && (CheckAllEquipment || EquipmentTypes.Contains(piece.Data.Kind)))
            .ToLookup(piece => piece.State.IsEquiped, piece => piece.Data.ID);
        return pieces[false].Any() && pieces[true].All(defaults.ContainsKey);
    }
}

public sealed class ConditionHasEquipmentWithIdData : ConditionBaseData
{
    public List<string> Ids { get; set; } = [];
    public override bool IsNullOrEmpty => Ids.Count == 0;

    public override bool CheckCondition(ConditionContext context) =>
        context.Get<InventoryManager>().GetEquipment().Any(piece => Ids.Contains(piece.Data.ID));
}

/// <summary>True if the player has three equal pieces that the smith can fuse.</summary>
public sealed class ConditionCanFuseData : ConditionBaseData
{
    public override bool CheckCondition(ConditionContext context) => context.Get<FusionManager>().CanFuseAny();
}

/// <summary>True if the player has tarot cards but has not equipped any.</summary>
public sealed class ConditionCollectedTaroCardData : ConditionBaseData
{
    public bool Enable { get; set; }
    public override bool IsNullOrEmpty => !Enable;

    public override bool CheckCondition(ConditionContext context)
    {
        var cards = context.Get<InventoryManager>().GetEquipment().Where(piece => piece.Data.Kind == EquipmentType.Taro).ToList();
        return cards.Count > 0 && !cards.Exists(card => card.State.IsEquiped);
    }
}
