namespace Embermoor.Core.Startup;

/// <summary>Switches of this build. A file "main.json" among the player's files replaces them.</summary>
public sealed class MainConfig
{
    /// <summary>A developer's build: the player counts as a tester.</summary>
    public bool EnableCheats { get; set; }

    public int FrameRate { get; set; }
    public bool UseServerSave { get; set; }
    public StoreUrlOption? StoreUrl { get; set; }
    public bool EnableTutorial { get; set; }

    /// <summary>More offers that an advert pays.</summary>
    public bool AdditionalAds { get; set; }

    /// <summary>Older saves were written in clear.</summary>
    public bool LocalEncryptionDisabled { get; set; }
}

/// <param name="UrlFormat">The game's page in the store; {0} is its id there.</param>
public sealed record StoreUrlOption(string UrlFormat);
