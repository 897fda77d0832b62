using Embermoor.Core.Texts;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Alchemy;

namespace Embermoor.Meta.Alchemy.Views;

public static class AlchemyTexts
{
    /// <summary>Writes a countdown as "02:03:04", or as "01:02:03:04" if it takes a day or longer.</summary>
    public static string FormatCountdown(TimeSpan left) => left.ToString(left.Days > 0 ? @"dd\:hh\:mm\:ss" : @"hh\:mm\:ss");

    /// <summary>Writes a duration as " 1h 30m", with a blank in front. Seconds are only written for less than a minute.</summary>
    public static string ConvertTimeToString(TimeSpan time) =>
        time.Days > 0 ? Unit(Keys.Days, time.Days) + Unit(Keys.Hours, time.Hours) + Unit(Keys.Minutes, time.Minutes)
        : time.Hours > 0 ? Unit(Keys.Hours, time.Hours) + Unit(Keys.Minutes, time.Minutes)
        : time.Minutes > 0 ? Unit(Keys.Minutes, time.Minutes)
        : time.Seconds > 0 ? Unit(Keys.Seconds, time.Seconds)
        : " ";

    private static string Unit(string key, int count) => " " + Translations.Get(key, count);
}
