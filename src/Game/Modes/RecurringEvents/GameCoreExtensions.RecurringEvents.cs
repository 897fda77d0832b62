/*
 * Gives GameCore a property that looks up the recurring events manager at each read.
 */
using Embermoor.Modes.RecurringEvents;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public RecurringEventsManager RecurringEventsManager => core.GetManager<RecurringEventsManager>();
    }
}
