using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Services.Monetisation.Testers;

/// <summary>Knows whether this machine is a tester's, whose purchases are no revenue.</summary>
public sealed class TesterManager(IStateProvider state, ILog log, EventManager eventManager, MainConfig config)
    : Manager(state, log, eventManager)
{
    private bool? _isTester;

    public bool IsTester => _isTester ??= config.EnableCheats || Device.IsDeveloperBuild
        || GetData()?.Devices.Any(device => device.Equals(GetDeviceId(), GetPlayerId())) == true;

    public string GetDeviceId() => Device.UniqueId;
    public string GetPlayerId() => Device.UniqueId;
    public TesterData? GetData() => Content.Load<TesterData>(nameof(TesterData));
}

public sealed class TesterData : Asset
{
    public List<TesterDevice> Devices { get; set; } = [];
}

[Content]
public sealed class TesterDevice
{
    public string DeviceId { get; set; } = "";
    public string PlayerId { get; set; } = "";

    public bool Equals(string? deviceId, string? playerId) => Matches(DeviceId, deviceId) && Matches(PlayerId, playerId);

    private static bool Matches(string listed, string? id) =>
        !string.IsNullOrEmpty(id) && listed.Equals(id.Trim(), StringComparison.InvariantCultureIgnoreCase);
}
