namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static partial class Meta
    {
        public static class Heroes
        {
            public const string LevelOf = "Window_hero_level_of";
            public const string LevelUp = "Window_hero_level_up";
            public const string RecruitFirst = "Window_hero_recruit_first";
            public const string Hire = "Window_hero_hire";
            public const string HireAndSelect = "Window_hero_hire_and_select";
            public const string Select = "Window_hero_select";
            public const string Selected = "Window_hero_selected";
            public const string Wear = "Window_skins_wear";
            public const string WearAndSelect = "Window_skins_wear_and_select";
            public const string Worn = "Window_skins_worn";
            public const string NeedsStage = "Window_hero_active_get_button_notification";
            public const string NeedsLevel = "Window_hero_active_level_notification";
            public const string NeedsCrystals = "Window_hero_needs_crystals";
            public const string NeedsGold = "Window_hero_needs_gold";
            public const string NotNow = "Window_hero_not_now";
            public const string StoreClosed = "Window_hero_store_closed";
            public const string HeroFirst = "Window_skins_hero_first";

            public static string AbilityInfo(string abilityId) => $"Hero_active_abilities_{abilityId}_info";
        }
    }
}
