using Embermoor.Core.Startup;

namespace Embermoor.Services.Monetisation;

/// <summary>Shows adverts. A desktop has nobody who sells any.</summary>
public sealed class MediationAdsProvider : ImmortalSingleton<MediationAdsProvider>
{
    public Task InitializeAsync() => Task.CompletedTask;
}
