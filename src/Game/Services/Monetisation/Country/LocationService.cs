/*
 * Finds the player's country in a chain of steps, each of which runs only if the one before
 * succeeded: check the settings, wait for a connection, read the public address, ask for its
 * country. The result goes to UserIpManager; if a step gives up, nothing is set there. Waiting and
 * retrying are done in pauses of one second on the game clock, so the whole lookup can take
 * minutes without blocking a frame.
 */
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Newtonsoft.Json;
using IPAddress = System.Net.IPAddress;

namespace Embermoor.Services.Monetisation.Country;

/// <summary>Asks one web service for the machine's public address, and another for its country. Failure is silent.</summary>
public sealed class LocationService(CountryLookupSettings settings, UserIpManager userIp)
{
    private const int ConnectionChecks = 30;
    private const int Attempts = 10;
    private const int RequestSeconds = 10;

    /// <summary>Looks up the country, once per start of the game. Does nothing without configured URLs.</summary>
    public async Task Process()
    {
        if (!HasUsableAddresses())
            return;

        await Frame.Next();
        // The order matters, as the country request needs the address that the step before has
        // found. A null or empty country is dropped, so IsIpDefined isn't set by it.
        if (await WaitForConnectionAsync() && await FindAddressAsync() is { } ip && await FindCountryAsync(ip) is { Length: > 0 } country)
            userIp.SetUserCountryInfo(country);
    }

    /// <summary>Reads the IP address from a page such as "Current IP Address: 203.0.113.7&lt;/body&gt;".</summary>
    public async Task<LocalIpResult> TryGetLocalIPAddress()
    {
        // The page can't be trusted and its text becomes part of the next request's URL, so only an IP address is accepted.
        return (await GetAsync(settings.IpEchoUrl))?.Split(':', 2) is [_, { Length: > 1 } rest]
            && IPAddress.TryParse(rest[1..].Split('<')[0].Trim(), out var address)
                ? new LocalIpResult(true, new IPAddress(address.GetAddressBytes()).ToString())
                : new LocalIpResult(false, "");
    }

    /// <summary>
    /// The address is appended to CountryUrl as it is, so the configured URL has to end where the
    /// address belongs. A reply that isn't valid JSON gives Success false instead of an exception,
    /// which lets FindCountryAsync try again.
    /// </summary>
    public async Task<UserInfoIpResult> TryInitUserInfoByIp(string ip)
    {
        try
        {
            var info = JsonConvert.DeserializeObject<IpInfo>(await GetAsync(settings.CountryUrl + ip) ?? "");
            return new UserInfoIpResult(info != null, info);
        }
        catch (JsonException)
        {
            return new UserInfoIpResult(false, null);
        }
    }

    private bool HasUsableAddresses()
    {
        if (settings.IpEchoUrl == "" || settings.CountryUrl == "")
            return false;

        // Plain http is accepted only for the machine itself, such as localhost, because the
        // request carries the player's address. A relative or malformed URL fails as well, and the
        // lookup ends with the error below.
        if (Uri.TryCreate(settings.CountryUrl, UriKind.Absolute, out var url)
            && (url.Scheme == Uri.UriSchemeHttps || (url.Scheme == Uri.UriSchemeHttp && url.IsLoopback)))
        {
            return true;
        }

        Debug.LogError("The country service needs an https address");
        return false;
    }

    private static async Task<bool> WaitForConnectionAsync()
    {
        // The limit is tested after the pause, so a device that stays offline is given up after 31
        // pauses. One that is online already passes without any.
        for (var checks = 1; !Device.IsOnline; checks++)
        {
            await OneSecond();
            if (checks > ConnectionChecks)
                return false;
        }

        return true;
    }

    /// <summary>
    /// Pauses before each request and again after a failed one. Ten failures therefore take at
    /// least 20 seconds, plus the time of the requests, and end in null.
    /// </summary>
    private async Task<string?> FindAddressAsync()
    {
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            await OneSecond();
            if (await TryGetLocalIPAddress() is { Success: true } result)
                return result.IP;

            await OneSecond();
        }

        return null;
    }

    private async Task<string?> FindCountryAsync(string ip)
    {
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            // Any readable reply ends the attempts, even one that names no country. Only failed
            // requests and unreadable replies are repeated.
            if (await TryInitUserInfoByIp(ip) is { Success: true, IP: { } info })
                return info.Country;

            await OneSecond();
        }

        return null;
    }

    /// <summary>
    /// Turns every unsuccessful result into null, which the callers treat as a failed attempt. The
    /// text is read before the request is disposed.
    /// </summary>
    private static async Task<string?> GetAsync(string url)
    {
        using var request = WebRequest.Get(url, RequestSeconds);
        await request;
        return request.Result == WebResult.Success ? request.Text : null;
    }

    private static ValueTask OneSecond() => Frame.Delay(1, Clock.Game);
}

public sealed record IpInfo(string? Ip, string? Country);
public readonly record struct LocalIpResult(bool Success, string IP);
public readonly record struct UserInfoIpResult(bool Success, IpInfo? IP);
