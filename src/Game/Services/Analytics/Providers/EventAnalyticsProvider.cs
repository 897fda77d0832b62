namespace Embermoor.Services.Analytics.Providers;

/// <summary>Reports how the game is played. Takes no revenue.</summary>
public sealed class EventAnalyticsProvider : BaseAnalyticsProvider
{
    private static readonly string[] Ignored =
    [
        "am_session_loading_time", "am_payment_failed", "am_hero_level_up", "am_gameplay_level_completed", "am_gameplay_death",
        "am_open_window", "am_offer_pack_window_interaction",
    ];

    public EventAnalyticsProvider(IAnalyticsService service) : base(service, Ignored) => service.LogEvent("login", []);
}
