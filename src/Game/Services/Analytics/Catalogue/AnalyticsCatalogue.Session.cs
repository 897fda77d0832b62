using Embermoor.Core.Memory;
using Embermoor.Services.Platform.Rating;
using Embermoor.Services.Platform.Reminders;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Services.Analytics.Catalogue;

internal sealed partial class AnalyticsCatalogue
{
    private IRow[] Session() =>
    [
        On<SessionStartedEvent>("am_session_start", (e, p) => p.Add("session_number", e.Number)),
        On<SessionLoadedEvent>("am_session_loading_time",
            (e, p) => p.Add("time", e.LoadingTime.TotalSeconds).Add("session_number", e.Number)),
        On<SessionLoadedEvent>("first_session_loading_end", when: e => e.Number < 2),
        On<SessionLoadedEvent>("second_session_loading_end", when: e => e.Number == 2),
        On<SessionLoadedEvent>("fifth_session_loading_end", when: e => e.Number == 5),
        On<LifetimeEvent>("lifetime_min", (e, p) => p.Add("time", e.Minutes)
            .Add("session_number", analytics.RunNumber).Add("session_duration", e.SessionDurationMinutes)),
        On<LongLifetimeReachedEvent>("FB_long_lifetime", isDirect: true),
    ];

    private IRow[] Technical() =>
    [
        On<LowMemoryEvent>("low_memory"),
        On<SaveDeserializationErrorEvent>("save_deserialization_error", (e, p) => p.Add("error_message", e.Message)),
        On<NotEnoughRamToShowAdsEvent>("not_enough_ram_to_show_ads", (e, p) => p.Add("memory", e.CurrentMemory)),
        On<NotEnoughDiskSpaceToLoadAds>("not_enough_disk_space_to_load_ads", (e, p) => p.Add("memory", e.CurrentMemory)),
        On<NotEnoughDiskSpaceToSaveState>("not_enough_disk_space_to_save_state", (e, p) => p.Add("memory", e.CurrentMemory)),
        On<PushNotificationOpenEvent>("push_open", (e, p) => p.Add("push_id", e.Id).Add("push_time", e.PushTime)),
        On<PushNotificationSendEvent>("push_send", (e, p) => p.Add("push_id", e.Id).Add("push_time", e.PushTime)),
        On<PushNotificationWorksEvent>("push_work", (e, p) => p.Add("push_id", e.Id).Add("push_time", e.PushTime)),
        On<PushNotificationShownEvent>("push_shown", (e, p) => p.Add("push_id", e.Id).Add("push_time", e.PushTime)),
        On<PushNotificationDisableEvent>("push_disable", (e, p) => p.Add("push_id", e.Id).Add("push_time", e.PushTime)),
        On<AudioSettingsChangedEvent>("audio_settings_changed", (e, p) => p.Add("enabled", e.Value)),
        On<UrlRedirectedEvent>("link_clicked", (e, p) => p.Add("address", e.Url)),
        On<RateUsEvent>("rate_us_result", (e, p) => p.Add("result", e.Result)),
        On<SendProblemFeedbackEvent>("rate_us_feedback_text", (e, p) => p.Add("feedback_text", e.FeedbackText).Add("rate", e.Rate)),
    ];
}
