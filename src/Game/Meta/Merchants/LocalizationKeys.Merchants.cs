namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Merchants
    {
        public const string SummonedOnce = "Window_summon_note";
    }
}
