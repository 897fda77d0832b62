using System.Text;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Core.Startup;

/// <summary>Switches of a build, one asset for each platform.</summary>
public sealed class MainConfig : Asset
{
    /// <summary>Shows the cheat panel, and treats the player as a tester.</summary>
    public bool EnableCheats { get; set; }

    /// <summary>The maximum frames per second that are drawn. The simulation always runs at 60.</summary>
    public int FrameRate { get; set; }

    public bool UseServerSave { get; set; }
    public StoreUrlOption? StoreUrl { get; set; }
    public bool EnableTutorial { get; set; }

    /// <summary>Allows adverts in further places, such as for the upgrade of equipment or after the fortune teller's wheel.</summary>
    public bool AdditionalAds { get; set; }

    public AdvertMode Adverts { get; set; }

    /// <summary>
    /// Switches off the store. On a desktop that is the practice store, where players pay with the free currency "marks".
    /// </summary>
    public bool StoreDisabled { get; set; }

    /// <summary>Switches off analytics: no events are collected, and no file of them is written.</summary>
    public bool AnalyticsDisabled { get; set; }

    /// <summary>True if the save file of older versions is in plain text, and not scrambled with the device's id.</summary>
    public bool LocalEncryptionDisabled { get; set; }

    /// <summary>
    /// Loads the configuration for a platform. A file "main.json" in the folder for the game's data replaces the whole configuration, so
    /// that a single machine can run with other switches.
    /// </summary>
    public static MainConfig Load(PlatformType platform)
    {
        var own = SafeFile.Read(
            Path.Combine(Folders.Data, "main.json"), bytes => JsonConvert.DeserializeObject<MainConfig>(Encoding.UTF8.GetString(bytes)));
        return own ?? Content.Load<MainConfig>($"Main.{platform}")
            ?? throw new InvalidDataException($"There is no configuration for {platform}.");
    }
}

[Content]
public sealed class StoreUrlOption
{
    /// <summary>The URL of the game's page in the store. {0} is the game's id there.</summary>
    public string UrlFormat { get; set; } = "";
}

public enum AdvertMode
{
    /// <summary>In place of an advert, the game shows a tip with a countdown.</summary>
    Intermission,

    /// <summary>For developers: an advert isn't shown, and counts as watched one frame later.</summary>
    Instant,
    Off,
}
