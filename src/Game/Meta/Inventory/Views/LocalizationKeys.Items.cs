using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;

namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Items
    {
        public const string Experience = "Reward_experience";
        public const string LevelUpGold = "Reward_experience_gold";
        public const string Energy = "Reward_energy";
        public const string Resurrection = "Reward_resurrection";
        public const string Random = "Reward_random";
        public const string RandomCard = "Reward_random_card";
        public const string RandomMaterials = "Reward_random_materials";
        public const string About = "Reward_about";
        public const string Owned = "Item_owned";
        public const string RewardTitle = "Window_reward_title";

        public static string Currency(CurrencyType type) => $"Reward_currency_{type}";
        public static string ChestKey(ChestKeyType type) => $"Reward_key_{type}";

        public static string ChestKeyInfo(ChestKeyType type, bool isLater) =>
            (type is ChestKeyType.None or ChestKeyType.Old or ChestKeyType.Rich ? "Reward_key_info" : "Reward_relic_key_info")
            + (isLater ? "_later" : "");
    }
}
