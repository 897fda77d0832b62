namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Map
    {
        public const string Chapter = "Map_chapter";
        public const string NotLoaded = "Map_not_loaded";
        public const string Buy = "Map_buy";
        public const string DungeonOpens = "Map_dungeon_opens";
        public const string Destination = "Map_travel_chapter";
        public const string TravelHome = "Map_travel_hub";

        public static string Hub(string chapterId) => $"Map_hub_{chapterId}";
        public static string Area(string roomName) => $"Map_area_{roomName}";
    }
}
