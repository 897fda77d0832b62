using Embermoor.Core.Startup;

namespace Embermoor.Services.Monetisation.Country;

/// <summary>The player's country, for the banner. It is never saved: every start looks it up again.</summary>
public sealed class UserIpManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    /// <summary>The country as the lookup service names it. Empty while it isn't known.</summary>
    public string UserCountryKey { get; private set; } = "";

    public bool IsIpDefined { get; private set; }

    public void SetUserCountryInfo(string userCountryKey) => (UserCountryKey, IsIpDefined) = (userCountryKey, true);
}
