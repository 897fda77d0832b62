/*
 * Holds the text key for the window's title while no event is running.
 */
namespace Embermoor.Core.Texts;

public static partial class LocalizationKeys
{
    public static class RecurringEvents
    {
        public const string Completed = "Event_completed";
    }
}
