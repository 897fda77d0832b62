using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Tells the player which boss is near and how many blows the hero can take from him, until the fight begins.</summary>
public sealed class BossSign : Component
{
    private const double SecondsToRead = 6, CheckSeconds = 0.1, FadeSeconds = 0.2;

    /// <summary>Whoever can take more blows than this needn't know how many.</summary>
    private const int MostBlows = 30;

    [Content(Required = true)] private Group _group = null!;
    [Content(Required = true)] private LocalizationText _name = null!;
    [Content(Required = true)] private LocalizationText _blows = null!;

    private EnemyController? _boss;
    private double _hideAt;

    protected override void OnCreated()
    {
        _group.Alpha = 0;
        GameCore.Instance.EventManager.SubscribeTo<BossNearEvent>(OnBossNear);
        Every(CheckSeconds, HideWhenOver, Clock.Game);
    }

    private void OnBossNear(BossNearEvent e)
    {
        var (hero, data) = (GameCore.Instance.BattleManager.Player, e.Boss.EnemyData);
        var blows = (int)MathF.Ceiling(hero.MaxHP / hero.GetLoss(data.StageData, data.Multiplier));
        _name.ChangeLocalizationKey(LocalizationKeys.Battle.BossName(e.Boss.AssetId));
        _blows.Object.Active = blows <= MostBlows;
        _blows.SetLocalizationArgs(blows);
        (_boss, _hideAt) = (e.Boss, Clock.Game.Seconds + SecondsToRead);
        _group.FadeTo(1, FadeSeconds);
    }

    private void HideWhenOver()
    {
        if (_boss == null || (_boss is { IsLive: true, IsAlive: true, IsBossInFight: false } && Clock.Game.Seconds < _hideAt))
            return;

        _boss = null;
        _group.FadeTo(0, FadeSeconds);
    }
}
