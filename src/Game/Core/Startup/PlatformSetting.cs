using Embermoor.Engine;

namespace Embermoor.Core.Startup;

/// <summary>Settings of the build for one store. Keys, ids and addresses of outside services are empty unless a build sets them.</summary>
[Content]
public sealed class PlatformSetting
{
    public PlatformType Platform { get; set; }
    public string CompanyName { get; set; } = "";
    public string ProductName { get; set; } = "";

    /// <summary>The application's id. Every product id in the store's ledger begins with it, so it must never change.</summary>
    public string PackageName { get; set; } = "";

    public string Version { get; set; } = "";
    public int VersionCode { get; set; }
    public AnalyticsSettings Analytics { get; set; } = new();
    public AdvertisementSettings Advertisement { get; set; } = new();
    public OnlineServicesSettings OnlineServices { get; set; } = new();
    public RateUsSettings RateUs { get; set; } = new();
    public GameVersionSettings GameVersionSettings { get; set; } = new();
    public UpdateGameSettings UpdateGame { get; set; } = new();
    public CountryLookupSettings CountryLookup { get; set; } = new();
}

[Content]
public sealed class AnalyticsSettings
{
    public AttributionSettings Attribution { get; set; } = new();
    public ProductAnalyticsSettings ProductAnalytics { get; set; } = new();
    public SocialSettings Social { get; set; } = new();
    public TrackerSettings TrackerSettings { get; set; } = new();
}

[Content]
public sealed class AttributionSettings
{
    public string DevKey { get; set; } = "";
}

[Content]
public sealed class ProductAnalyticsSettings
{
    public string AppId { get; set; } = "";
    public string AppSecret { get; set; } = "";
}

[Content]
public sealed class SocialSettings
{
    public string AppId { get; set; } = "";
}

[Content]
public sealed class TrackerSettings
{
    public string AppToken { get; set; } = "";
}

[Content]
public sealed class AdvertisementSettings
{
    public FirstAdNetworkSettings FirstAdNetwork { get; set; } = new();
    public SecondAdNetworkSettings SecondAdNetwork { get; set; } = new();
    public ThirdAdNetworkSettings ThirdAdNetworkSettings { get; set; } = new();
}

[Content]
public sealed class FirstAdNetworkSettings
{
    public string GameId { get; set; } = "";
}

[Content]
public sealed class SecondAdNetworkSettings
{
    public string AppKey { get; set; } = "";
}

[Content]
public sealed class ThirdAdNetworkSettings
{
    public string InterstitialAdUnitId { get; set; } = "";
    public string RewardedAdUnitId { get; set; } = "";
}

[Content]
public sealed class OnlineServicesSettings
{
    public string ProjectName { get; set; } = "";
    public string OrganizationId { get; set; } = "";
    public string CloudProjectId { get; set; } = "";
}

[Content]
public sealed class RateUsSettings
{
    /// <summary>The game's id in the store, for the page where players rate it.</summary>
    public string StoreId { get; set; } = "";
}

[Content]
public sealed class GameVersionSettings
{
    public string CdnUrl { get; set; } = "";
    public string VersionsUrl { get; set; } = "";
}

[Content]
public sealed class UpdateGameSettings
{
    public string UpdateUrl { get; set; } = "";
}

[Content]
public sealed class CountryLookupSettings
{
    /// <summary>URL of a service that returns the caller's public IP address.</summary>
    public string IpEchoUrl { get; set; } = "";

    /// <summary>An https address that answers with a country when an IP address is appended.</summary>
    public string CountryUrl { get; set; } = "";
}
