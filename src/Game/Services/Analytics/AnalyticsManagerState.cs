using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Services.Analytics;

public sealed class AnalyticsManagerState : TrackingState
{
    public bool HasSendConversionData { get; set; }

    /// <summary>
    /// Whether this installation belongs to the sample, one in five, that should report killed monsters. The value is only saved, and not
    /// used yet.
    /// </summary>
    public AnalyticsEventFilter MonsterKilledEvent { get; set; }

    public int PaymentNumber { get; set; }
    public int SessionNumber { get; set; }
    public List<AnalyticsAdData>? WatchedAds { get; set; } = [];
    public bool LifeTime500_Sended { get; set; }
}

public enum AnalyticsEventFilter { NotInitialized, Ignore, Send }

public sealed record AnalyticsAdData(string ID, TypeReward TypeReward);
