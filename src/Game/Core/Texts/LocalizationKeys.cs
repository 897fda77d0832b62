namespace Embermoor.Core.Texts;

/// <summary>
/// Keys of the texts that code shows. Texts that only templates show need no key here. Each feature adds its keys in a part of this class
/// in its own folder.
/// </summary>
public static partial class LocalizationKeys
{
    public static class Loading
    {
        public const string Begin = "Loading_begin";
        public const string Initializing = "Loading_initializing";
        public const string Core = "Loading_core";
        public const string Chapter = "Loading_chapter";
        public const string Rooms = "Loading_rooms";
        public const string Finished = "Loading_finished";
    }

    public static class Saves
    {
        public const string FailedTitle = "Saves_failed_title";
        public const string FailedText = "Saves_failed_text";
        public const string LostTitle = "Saves_lost_title";
        public const string LostText = "Saves_lost_text";
        public const string LostOther = "Saves_lost_other";

        /// <summary>Key of the text that names what the player has lost with a manager's record.</summary>
        public static string Lost(string manager) => $"Saves_lost_{manager}";
    }

    public static class SystemMessage
    {
        public const string ConnectionError = "Window_shop_system_connection";
        public const string NotEnoughManyHard = "Window_shop_system_gold";
        public const string PurchaseProcessing = "system_purchase_processing";
        public const string HadToClose = "system_had_to_close";
    }
}
