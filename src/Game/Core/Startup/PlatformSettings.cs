using Embermoor.Engine;

namespace Embermoor.Core.Startup;

public enum PlatformType { StoreFree, StorePaid, Apple, StoreTest, AppleTest }

/// <summary>For which store this build was made, and what each store needs.</summary>
public sealed class PlatformSettings : Asset
{
    public PlatformType Platform { get; set; }
    public List<PlatformSetting> Settings { get; set; } = [];

    public static PlatformSettings Load() =>
        Content.Load<PlatformSettings>(nameof(PlatformSettings)) ?? throw new InvalidDataException("The platform settings are missing.");

    public PlatformSetting GetSetting() =>
        Settings.Find(setting => setting.Platform == Platform) ?? throw new InvalidDataException($"There are no settings for {Platform}.");
}
