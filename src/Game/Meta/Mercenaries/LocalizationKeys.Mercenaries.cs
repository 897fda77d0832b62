namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Mercenaries
    {
        public const string Hire = "Window_mercenary_hire";
        public const string Promote = "Window_mercenary_promote";
        public const string LevelNote = "Window_mercenary_level_note";
        public const string BagFull = "Mercenary_bag_full";
        public const string PerMinute = "Window_mercenary_per_minute";
        public const string EssenceNote = "Window_mercenary_essence_note";
        public const string EssenceNoteLater = "Window_mercenary_essence_note_later";
        public const string AtAltar = "Window_mercenary_at_altar";
        public const string WaitsForAltar = "Window_mercenary_waits";
        public const string WaitsForAltarLevel = "Window_mercenary_waits_later";
        public const string NextPlace = "Window_altar_next_place";
        public const string PlaceFree = "Window_altar_place_free";
    }
}
