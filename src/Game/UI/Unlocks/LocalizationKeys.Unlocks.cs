namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Unlocks
    {
        public const string FromLevel = "Unlock_from_level";
        public const string NotHere = "Unlock_not_here";
    }
}
