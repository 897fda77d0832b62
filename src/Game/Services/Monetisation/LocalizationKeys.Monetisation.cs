/*
 * Adds the keys of the store's texts to the shared key class. A key has to match its entry in the
 * localisation data exactly.
 */
namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Store
    {
        public const string Marks = "store_marks_many";
        public const string Refill = "store_refill";
        public const string EnoughIn = "store_enough_in";
        public const string NeverEnough = "store_never_enough";
        public const string RestoreTitle = "store_restore_title";
        public const string Restored = "store_restored";
        public const string RestoreFailed = "store_restore_failed";
    }
}
