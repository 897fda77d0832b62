using Embermoor.Engine;

namespace Embermoor.Services.Monetisation.Adverts.Views;

/// <summary>What intermissions and the banner tell the player.</summary>
public sealed class GameTips : Asset
{
    private const string NextTipKey = "NextGameTip";

    public List<GameTip> Tips { get; set; } = [];

    /// <summary>In turn, also across starts, leaving out what the player can't use yet.</summary>
    public GameTip Next(int heroLevel)
    {
        var first = Math.Clamp(Preferences.GetInt(NextTipKey), 0, Tips.Count);
        var index = Enumerable.Range(first, Tips.Count).Select(i => i % Tips.Count).FirstOrDefault(i => Tips[i].Level <= heroLevel);
        Preferences.SetInt(NextTipKey, index + 1);
        return Tips[index];
    }
}

[Content]
public sealed class GameTip
{
    public string Key { get; set; } = "";
    public VectorImage? Picture { get; set; }
    public int Level { get; set; } = 1;

    public string TitleKey => $"{Key}_title";
}
