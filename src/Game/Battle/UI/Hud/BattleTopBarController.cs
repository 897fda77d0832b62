using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Shows the hero's experience on top of the screen, or the health of the boss he fights.</summary>
public sealed class BattleTopBarController : Component
{
    [Content(Required = true)] private ExperienceProgressionController _experienceProgression = null!;
    [Content(Required = true)] private BossHealthController _bossHealth = null!;

    private BaseHealthCharacteristic? _boss;

    public void OnBossFightStart(bool isBoss)
    {
        _bossHealth.SetActive(isBoss);
        _experienceProgression.SetActive(!isBoss);
    }

    public void OnBossFightFinish() => OnBossFightStart(false);

    protected override void OnCreated()
    {
        _bossHealth.SetActive(false);
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<StartBossWaveEvent>(OnBossWaveStarted);
        events.SubscribeTo<StopBossWaveEvent>(OnBossWaveStopped);
        events.SubscribeTo<PlayerDeath>(OnPlayerDeath);
    }

    protected override void OnDestroyed() => Leave();

    private void OnBossWaveStarted(StartBossWaveEvent e)
    {
        Leave();
        _boss = e.Boss;
        _boss.Died += OnBossDied;
        OnBossFightStart(true);
        _bossHealth.FollowToEnemy(_boss);
        _bossHealth.ShowName(e.NameKey);
    }

    private void OnBossWaveStopped(StopBossWaveEvent e)
    {
        if (e.Boss == _boss)
            Finish();
    }

    private void OnBossDied(HitType type, HitInfo info) => Finish();
    private void OnPlayerDeath(PlayerDeath e) => Finish();

    private void Finish()
    {
        Leave();
        OnBossFightFinish();
    }

    private void Leave()
    {
        if (_boss != null)
            _boss.Died -= OnBossDied;

        _boss = null;
    }
}
