using Embermoor.UI.Windows;

namespace Embermoor.Meta.Achievements.Views;

public sealed record AchievementsWindowData : IWindowData
{
    public string WindowName => "AchievementsWindow";
    public WindowType Type => WindowType.Achievements;
}

/// <summary>The window of the achievements. An <see cref="AchievementsViewController"/> lists them.</summary>
public sealed class AchievementsWindow : FramedWindow<AchievementsWindowData>;

public sealed class AchievementsButtonController : OpenBattleWindowButton<AchievementsWindowData>;
