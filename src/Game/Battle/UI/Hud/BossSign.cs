using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.Battle.UI.Hud;

/// <summary>
/// Tells the player which boss is near and how many blows the hero can take from him, until the fight begins, and celebrates when he falls.
/// </summary>
public sealed class BossSign : Component
{
    /// <summary>Whoever can take more blows than this needn't know how many.</summary>
    public const int MostBlows = 100;

    private const double SecondsToRead = 6, SecondsToCelebrate = 4, CheckSeconds = 0.1, FadeSeconds = 0.2;

    [Content(Required = true)] private Group _group = null!;
    [Content(Required = true)] private LocalizationText _name = null!;
    [Content(Required = true)] private LocalizationText _blows = null!;

    private EnemyController? _boss, _latest;
    private double _hideAt;

    private bool IsShown
    {
        get;
        set
        {
            field = value;
            _group.FadeTo(value ? 1 : 0, FadeSeconds);
            GameCore.Instance.EventManager.PushEvent(new BossSignToggledEvent(value));
        }
    }

    protected override void OnCreated()
    {
        _group.Alpha = 0;
        GameCore.Instance.EventManager.SubscribeTo<BossNearEvent>(OnBossNear);
        GameCore.Instance.EventManager.SubscribeTo<MonsterKilledEvent>(OnMonsterKilled);
        Every(CheckSeconds, HideWhenOver, Clock.Game);
    }

    private void OnBossNear(BossNearEvent e)
    {
        var (hero, data) = (GameCore.Instance.BattleManager.Player, e.Boss.EnemyData);
        var blows = (int)MathF.Ceiling(hero.HealthCharacteristic.Health / hero.GetLoss(data.StageData, data.Multiplier));
        _name.ChangeLocalizationKey(LocalizationKeys.Battle.BossName(e.Boss.AssetId));
        _blows.ChangeLocalizationKey(LocalizationKeys.Battle.BossBlows);
        _blows.SetLocalizationArgs(blows);
        _blows.Object.Active = blows <= MostBlows;
        _boss = _latest = e.Boss;
        Show(SecondsToRead);
    }

    private void OnMonsterKilled(MonsterKilledEvent e)
    {
        if (!e.IsBoss || _latest is not { IsAlive: false } || e.Name != _latest.EnemyData.CommonData.ID)
            return;

        _blows.ChangeLocalizationKey(LocalizationKeys.Battle.BossBeaten);
        _blows.Object.Active = true;
        _boss = _latest = null;
        Show(SecondsToCelebrate);
        AudioController.Instance.PlaySound(UISounds.RarePrizeShow);
    }

    private void Show(double seconds) => (IsShown, _hideAt) = (true, Clock.Game.Seconds + seconds);

    private void HideWhenOver()
    {
        var isWaiting = _boss is null or { IsLive: true, IsAlive: true, IsBossInFight: false };
        if (IsShown && (!isWaiting || Clock.Game.Seconds >= _hideAt))
            IsShown = false;
    }
}

public readonly record struct BossSignToggledEvent(bool IsShown) : IEvent;
