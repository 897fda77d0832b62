/*
 * Carries application-wide messages over the event bus: pause and saving, scene loading, windows,
 * adverts, attribution, platform limits and push notifications. A sender hands a record to
 * EventManager.PushEvent, which runs the handlers subscribed to exactly that type before it
 * returns. Records without fields go out through the parameterless PushEvent as default values, so
 * their type alone is the message. Two records add rules of their own: loading progress is
 * clamped, and the rating reserves codes for answers without stars.
 */
using Embermoor.Core.Loading;

namespace Embermoor.Events;

// The application
public readonly record struct GameCorePauseEvent(bool IsPause) : IEvent;
public readonly record struct GameStartedEvent : IEvent;
public readonly record struct SaveBackupEvent : IEvent;
public readonly record struct SaveDeserializationErrorEvent(string Message) : IEvent;
/// <summary>
/// Both numbers are whole minutes of the same type, so swapped arguments still compile; keep to
/// this order.
/// </summary>
public readonly record struct LifetimeEvent(long Minutes, long SessionDurationMinutes) : IEvent;
public readonly record struct ArenaLifetimeEvent(long Minutes) : IEvent;

// Loading
public readonly record struct ChapterSceneLoadedEvent : IEvent;
public readonly record struct SceneLoaderInitializedEvent : IEvent;
public readonly record struct StartLoadingChapterEvent : IEvent;
/// <summary>
/// The push returns as soon as the handlers do, so hiding that takes longer can report its end only
/// through the callback. It may be null, so check it before the call.
/// </summary>
public readonly record struct SceneHideLoaderEvent(Action? CompleteCallback) : IEvent;
public readonly record struct SceneShowLoaderEvent(Action? CompleteCallback, LoadingScreenType Type, bool IsUseImitateLoading) : IEvent;

/// <summary>
/// Declaring ProgressCount in the body replaces the property that the record would generate, so the
/// constructor argument passes through the clamp: 130 is stored as 100 and -5 as 0. It has no init
/// accessor, so a with expression can't set it past the clamp.
/// </summary>
public readonly record struct SceneUpdateLoadingProgressEvent(int ProgressCount, string Text) : IEvent
{
    /// <summary>In percent.</summary>
    public int ProgressCount { get; } = Math.Clamp(ProgressCount, 0, 100);
}

// Windows and interface
public readonly record struct BlockEventSystemEvent : IEvent;
public readonly record struct UnblockEventSystemEvent : IEvent;
public readonly record struct HideActiveBattleWindowEvent : IEvent;
/// <param name="Arguments">Take the places of {0}, {1} and so on in the description.</param>
public readonly record struct TextPopupEvent(
    string TitleLocalizationKey, string DescriptionLocalizationKey, params object?[] Arguments) : IEvent;
public readonly record struct TeleportToBaseTriggeredEvent : IEvent;
public readonly record struct UrlRedirectedEvent(string Url) : IEvent;

// Advertising
public readonly record struct AdsWatchedEvent(int Count) : IEvent;
public readonly record struct InterstitialAdCompletedEvent : IEvent;
public readonly record struct StartAdaptiveRvTickLogic : IEvent;
public readonly record struct ConsentRvEvent : IEvent;
public readonly record struct ShowAppOpenEvent : IEvent;

// Store and attribution
public readonly record struct DuplicateTransactionEvent(string ProductId) : IEvent;
public readonly record struct ConversionDataEvent(string? ADNetwork, string? CampaignName) : IEvent;

// Platform. Memory is free space in mebibytes.
public readonly record struct AudioSettingsChangedEvent(bool Value) : IEvent;
public readonly record struct NotEnoughDiskSpaceToLoadAds(float CurrentMemory) : IEvent;
public readonly record struct NotEnoughDiskSpaceToSaveState(float CurrentMemory) : IEvent;
public readonly record struct NotEnoughRamToShowAdsEvent(float CurrentMemory) : IEvent;
/// <summary>
/// In the push notification records PushTime is text, so a handler has to parse it before it can
/// calculate with it.
/// </summary>
public readonly record struct PushNotificationDisableEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationOpenEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationSendEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationShownEvent(string Id, string PushTime) : IEvent;
public readonly record struct PushNotificationWorksEvent(string Id, string PushTime) : IEvent;
public readonly record struct SendProblemFeedbackEvent(int Rate, string FeedbackText) : IEvent;

/// <summary>Stars from 1 to 5, or one of the two codes.</summary>
public readonly record struct RateUsEvent(int Result) : IEvent
{
    /// <summary>
    /// Negative, so it can't be mistaken for a number of stars. Handlers must sort out both codes
    /// before they use Result as a rating.
    /// </summary>
    public const int ShowLaterCode = -1;
    public const int NeverShowCode = -2;

    /// <summary>
    /// Records compare by value, so an event built with -1 elsewhere equals this one too.
    /// </summary>
    public static readonly RateUsEvent ShowLater = new(ShowLaterCode);
    public static readonly RateUsEvent NeverShow = new(NeverShowCode);
}
