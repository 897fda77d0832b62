using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.Economy.Rewards;

public static class RewardItemsExtension
{
    /// <summary>The first piece of equipment in a reward, for a screen that shows only one.</summary>
    public static EquipmentData? GetAnyEquipment(this RewardItems reward)
    {
        if (reward.Equipment.Count > 0)
            return reward.Equipment[0];

        if (reward.RandomEquipment.Count > 0)
            return reward.RandomEquipment.Values.First()[0] as EquipmentData;

        Debug.LogError($"{reward} hasn't any equipment");
        return null;
    }
}
