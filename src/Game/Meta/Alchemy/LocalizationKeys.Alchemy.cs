using Embermoor.Meta.Alchemy;

namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Alchemy
    {
        public const string Uses = "alchemy_station_uses_count_text";
        public const string InfiniteUses = "alchemy_station_infinite_uses_text";
        public const string TimeBoost = "alchemy_station_time_boost_text";
        public const string Ready = "Window_alchemy_ready";
        public const string Craft = "alchemy_recipe_craft_button_label";
        public const string Days = "alchemy_recipe_info_window_craft_days_text";
        public const string Hours = "alchemy_recipe_info_window_craft_hours_text";
        public const string Minutes = "alchemy_recipe_info_window_craft_minutes_text";
        public const string Seconds = "alchemy_recipe_info_window_craft_seconds_text";

        public static string Station(AlchemyStationType type) => $"alchemy_station_{type}";
        public static string RecipeType(AlchemyRecipeType type) => $"alchemy_recipe_type_{type}";
    }
}
