namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class Roulette
    {
        public const string ResetsIn = "Window_roulette_resets_in";
    }
}
