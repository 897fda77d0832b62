using Embermoor.Meta.Consumables;

namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Consumables
    {
        public const string Equip = "Window_consumables_equip";
        public const string EquipAt = "Window_consumables_equip_at";
        public const string Duration = "Window_consumables_duration";

        public static string Effect(ConsumableType type) => $"Consumable_effect_{type}";
    }
}
