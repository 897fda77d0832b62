namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Unlocks
    {
        public const string FromLevel = "Unlock_from_level";
    }
}
