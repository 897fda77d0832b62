using Embermoor.Engine;
using Embermoor.Services.Analytics.Providers;
using Embermoor.Services.Monetisation.Store;
using Embermoor.Services.Monetisation.Testers;
using Embermoor.Services.Platform.Reminders;

namespace Embermoor.Core.Startup;

public sealed partial class GameCore
{
    /// <summary>Interval at which the analytics files are written. A game that is killed loses at most this much.</summary>
    private const double SecondsBetweenAnalyticsWrites = 30;

    private readonly List<AnalyticsFile> _analyticsFiles = [];
    private PushNotificationManager? _reminders;

    /// <summary>Shows reminders as notifications of the system. Set this before the start on a device that supports them.</summary>
    [Content(ByCodeOnly = true)]
    public INotificationService? NotificationService { get; set; }

    private void SetupReminders()
    {
        var now = CoreLogicManager.Time.GetTimestamp().ToDateTime();
        _reminders = CoreLogicManager.GetManager<PushNotificationManager>()!;
        _reminders.Setup(
            NotificationService == null ? new PushProviderMock() : new PushProviderAndroid(NotificationService, EventManager, now),
            Device.ApplicationId);
    }

    private async Task InitAnalyticsAsync()
    {
        if (Config.AnalyticsDisabled)
            return;

        if (CoreLogicManager.GetManager<TesterManager>()!.IsTester)
            Debug.Log("This is a tester's device: its purchases are not reported as revenue");

        Every(SecondsBetweenAnalyticsWrites, WriteAnalytics, Clock.Real);
        await this.Analytics.AnalyticsProviders.InitializeAnalyticsProvider(
            DefaultParams.Create(Config.EnableCheats, ABTesting.GroupId),
            StartAttribution,
            () => new EventAnalyticsProvider(OpenAnalyticsFile("events")));
        new SecondAttributionProvider(OpenAnalyticsFile("purchases")).InitSecondAttribution(CoreLogicManager.GetManager<IAPManager>()!);
    }

    private AttributionAnalyticsProvider StartAttribution()
    {
        var quickSave = CoreLogicManager.GetManager<QuickSaveManager>()!;
        var provider = new AttributionAnalyticsProvider(OpenAnalyticsFile("attribution"), EventManager, quickSave);
        provider.OnConversionData(AttributionAnalyticsProvider.OrganicInstall);
        return provider;
    }

    private AnalyticsFile OpenAnalyticsFile(string name)
    {
        _analyticsFiles.Add(new AnalyticsFile(name));
        return _analyticsFiles[^1];
    }

    private void WriteAnalytics() => _analyticsFiles.ForEach(static file => file.Flush());
    private void CloseAnalytics() => _analyticsFiles.ForEach(static file => file.Dispose());
}
