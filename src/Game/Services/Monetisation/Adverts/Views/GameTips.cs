using Embermoor.Engine;

namespace Embermoor.Services.Monetisation.Adverts.Views;

/// <summary>The tips about the game that are shown on intermissions and the banner.</summary>
public sealed class GameTips : Asset
{
    private const string NextTipKey = "NextGameTip";

    public List<GameTip> Tips { get; set; } = [];

    /// <summary>The next tip for which the hero's level is high enough. The order continues after a restart of the game.</summary>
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
