using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;

namespace Embermoor.Modes.Arena;

/// <summary>A rival: an enemy with a name from the leaderboard, whose strength follows the hero's.</summary>
public sealed class FakePlayerController : EnemyController
{
    private float _healthMultiplier, _damageMultiplier, _randomMultiplier, _winRate;

    private static FakeMultiplayerManager Manager => GameCore.Instance.FakeMultiplayerManager;

    public void Initialize(FakePlayerData data)
    {
        InfoPanel?.SetNickName(GameCore.Instance.FakeLeaderboardManager.GetRandomNickname());
        AutoBalanceCharacteristics(data);
        SetFullHealth();

        // Only a first hit can be a deadly headshot, and that would end the duel before it has begun.
        (Character as Enemy)?.IsDamageReceivedOnce = true;
    }

    /// <summary>Does not start the AI yet, unlike other enemies: that happens in <see cref="WakeUp"/>.</summary>
    public override void StartAI() => AnimationController?.SetAnimationSpeed(1);

    public void WakeUp() => base.StartAI();
    public float GenerateHealth() => Manager.HealthCharacteristic * _healthMultiplier * _winRate * _randomMultiplier;
    public float GenerateDamage() => Manager.DamageCharacteristic * _damageMultiplier * _winRate * _randomMultiplier;

    private void AutoBalanceCharacteristics(FakePlayerData data)
    {
        (_healthMultiplier, _damageMultiplier) = (data.HealthMultiplier, data.DamageMultiplier);
        (_randomMultiplier, _winRate) = (Manager.DrawRandomMultiplier(data), Manager.WinRateBalanceCoefficient);

        // An enemy with less than 1 health would be dead at once, as could happen after many losses in a row.
        BaseHealthCharacteristic.MaxHealth = Math.Max(1, GenerateHealth());
        Character.BaseProjectileCharacteristic.BaseDamage = GenerateDamage();
    }
}
