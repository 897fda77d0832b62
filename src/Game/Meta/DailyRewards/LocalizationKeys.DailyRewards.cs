namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class DailyRewards
    {
        public const string Day = "DailyRewards_day";
    }
}
