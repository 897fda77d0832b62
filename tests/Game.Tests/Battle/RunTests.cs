using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Game.Tests.Battle;

/// <summary>Whole runs, second by second.</summary>
public class RunTests
{
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void A_careful_player_grows_falls_rises_and_finds_everything_again(int luck)
    {
        using var fight = new Fight();
        var player = new CarefulPlayer(fight, luck);
        var wallet = fight.Get<CurrencyManager>();

        var levelFive = player.PlayUntil(() => fight.Run.Progression.Level >= 5);
        Assert.InRange(levelFive, 90, 400);
        Assert.Equal(4, fight.Abilities.AppliedAbilities.Count);
        Assert.InRange(wallet.GetCurrencyAmount(CurrencyType.Soft), 240, 900);

        var death = levelFive + player.PlayUntil(() => fight.Hero.Health == 0);
        Assert.InRange(death, 120, 1800);

        fight.Run.RevivePlayer();
        fight.Hero.HealthCharacteristic.RiseFinish();
        fight.Pass(0.1);
        player.BeHit();
        Assert.Equal(fight.Hero.MaxHP, fight.Hero.Health);
        fight.Pass(4);
        // He may dodge one or two.
        for (var hits = 0; hits < 5; hits++)
            player.BeHit();
        Assert.True(fight.Hero.Health < fight.Hero.MaxHP);

        fight.Run.Progression.AddExperience(1000);
        var before = Describe(fight);
        fight.SaveAndReopen();
        Assert.Equal(before, Describe(fight));
        Assert.Equal(fight.Hero.MaxHP, fight.Hero.Health);
    }

    [Fact]
    public void Things_found_in_the_run_are_there_after_a_restart_and_lost_definitions_do_no_harm()
    {
        using var fight = new Fight();
        var found = fight.Run.State.InventoryState;
        found.Equipment.AddRange(["revolvers_common", "revolvers_common", "sold_to_a_museum"]);
        found.Materials["scroll_weapon"] = 2;

        fight.SaveAndReopen();

        Assert.Equal(2, fight.Run.InventorySystem.Equipment.Count);
        Assert.Equal(2, fight.Run.InventorySystem.Materials.Single().Value);
    }

    [Fact]
    public void A_stat_that_the_run_keeps_is_saved_with_its_price()
    {
        var rows = Enum.GetValues<UpgradeType>().Select(type =>
            new { id = $"{type}", name = $"{type}", upgrade_type = $"{type}", currencyType = "Soft", level = 0, value = 0.5, cost = 10 });
        using var fight = new Fight(
            JsonConvert.SerializeObject(new { UpgradeStatsDataContainer = new { statsData = rows, upgradeData = rows } }));
        fight.Get<CurrencyManager>().AddCurrencyAmount(CurrencyType.Soft, 10, null);
        fight.SaveAndReopen();

        fight.Get<UpgradeStatsManager>().UpgradeStatsLevel(UpgradeType.HealthBonus);
        fight.Reopen();

        Assert.Equal((0, 150), (fight.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Soft), fight.Hero.MaxHP));
    }

    [Theory]
    [InlineData(float.PositiveInfinity, 10), InlineData(float.NaN, 10), InlineData(1e30f, long.MaxValue)]
    public void Absurd_loot_never_wrecks_the_wallet(float crystals, long balance)
    {
        using var fight = new Fight();
        fight.Get<CurrencyManager>().AddCurrencyAmount(CurrencyType.Soft, 10, null);

        fight.Run.ApplyLoot(new Loot(0, new() { [CurrencyType.Soft] = crystals }, new Dictionary<string, int>()), "test", bossLoot: true);

        Assert.Equal(balance, fight.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Soft));
    }

    private static string Describe(Fight fight)
    {
        var (run, hero) = (fight.Run, fight.Hero);
        return JsonConvert.SerializeObject(new
        {
            run.Progression.State,
            hero.MaxHP,
            hero.AttackSpeed,
            hero.ProjectileDamageCharacteristic.CurrentDamage,
            hero.SmartLevel,
            Offer = run.GenerateRandomAbilities(AbilityHolder.LevelUp),
            Abilities = fight.Abilities.AppliedAbilities.Select(ability => ability.Data.ID),
            Money = fight.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Soft),
        });
    }

    /// <summary>Stands in range six tenths of the time, misses every fifth shot and is hit every ten seconds.</summary>
    private sealed class CarefulPlayer(Fight fight, int luck)
    {
        private const float ShotMoment = 0.04f;
        private const float Step = 0.1f;

        private static readonly string[] Monsters =
            ["ghost", "ghost", "ghost", "ghost", "ghost", "wolf", "wolf", "wolf", "undertaker", "undertaker"];

        private readonly Random _luck = new(luck);
        private float _reload;
        private float _peace = 10;

        private Enemy _target = Find(fight, new Random(luck));

        public float PlayUntil(Func<bool> isReached)
        {
            var seconds = 0f;
            while (!isReached())
            {
                Assert.True(seconds < 1800, "This takes too long");
                fight.Pass(Step);
                seconds += Step;
                Shoot();
                Suffer();
                Choose();
            }

            return seconds;
        }

        private void Shoot()
        {
            _reload -= Step;
            if (_reload > 0)
                return;

            _reload += fight.Hero.AttackSpeed + ShotMoment;
            var weapon = fight.Hero.WeaponCharacteristic.Info;
            for (var shots = _luck.NextDouble() < 0.6 ? weapon.FrontArrowCount * weapon.ArrowSequenceLength : 0; shots > 0; shots--)
            {
                if (_luck.NextDouble() < 0.8)
                    fight.Shoot(_target);
            }

            if (!_target.BaseHealthCharacteristic.IsAlive)
                _target = Find(fight, _luck);
        }

        private void Suffer()
        {
            _peace -= Step;
            if (_peace > 0)
                return;

            _peace += 5 + 10 * _luck.NextSingle();
            BeHit();
        }

        public void BeHit()
        {
            if (_target.Data.ProjectileDamage > 0)
                _target.ApplyProjectileDamage(fight.Hero, default);
            else
                _target.ApplyCollisionHit(fight.Hero, _target.Data.CommonData.ID, ActiveEffectKind.Empty);
        }

        private void Choose()
        {
            while (fight.Run.GenerateRandomAbilities(AbilityHolder.LevelUp) is { } offer)
                fight.Run.SelectAbility(offer[0], AbilityHolder.LevelUp);
        }

        private static Enemy Find(Fight fight, Random luck) =>
            fight.Spawn(Monsters[luck.Next(Monsters.Length)]
                + fight.Run.Progression.Level switch { < 5 => "", < 9 => "_2", < 14 => "_3", _ => "_4" });
    }
}
