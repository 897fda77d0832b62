using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.UI.Kit.Counters;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Inventory;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>Shows the hero's damage and health with equipment but without abilities, and below them both values with abilities.</summary>
public sealed class CharacteristicController : Component
{
    [Content(Required = true)] private Label _attack = null!;
    [Content(Required = true)] private Label _damagePerSecond = null!;
    [Content(Required = true)] private Label _health = null!;
    [Content(Required = true)] private Label _withAbilities = null!;

    private EquipmentManager _equipment = null!;

    /// <summary>
    /// A sentence with the damage of a hit with the worn weapon, now and after a purchase. Empty if the weapon's damage factor is 1.
    /// </summary>
    public static string DescribeHit(float heroDamage, float? gain)
    {
        var factor = GameCore.Instance.CharacteristicsManager.ItemDamageModifier;
        if (factor == 1)
            return "";

        var (hit, next) = (RoundUp(heroDamage * factor), RoundUp((heroDamage + gain.GetValueOrDefault()) * factor));
        return Translations.Get(Keys.HitWithWeapon, next == hit ? hit : $"{hit} » {next}");
    }

    /// <summary>A sentence with the health that the hero's bar shows. Empty if his abilities don't change it.</summary>
    public static string DescribeHealth(float health)
    {
        ICurrentRun run = GameCore.Instance.BattleManager;
        return MathF.Abs(run.MaxHealth - health) < 1 ? "" : Translations.Get(Keys.HealthWithAbilities, Round(run.MaxHealth));
    }

    public void DisplayCharacteristics()
    {
        var core = GameCore.Instance;
        var hero = core.CharacteristicsManager;
        var weaponLevel = _equipment.GetEquipmentState(EquipmentPlace.Weapon)?.Level ?? 1;
        var (hit, health) = (hero.DamageBase * hero.ItemDamageModifier, hero.HpBase);
        (_attack.Text, _health.Text) = (RoundUp(hit), RoundUp(health));
        _damagePerSecond.Text = Round(hero.GetDamagePerSecond(_equipment.GetWeapon(), weaponLevel));

        ICurrentRun run = core.BattleManager;
        _withAbilities.Object.Active = MathF.Abs(run.HitDamage - hit) >= 1 || MathF.Abs(run.MaxHealth - health) >= 1;
        _withAbilities.Text = Translations.Get(Keys.WithAbilities, DescribeShot(run), Round(run.MaxHealth));
    }

    protected override void OnEnabled()
    {
        _equipment = GameCore.Instance.EquipmentManager;
        _equipment.ItemChanged += DisplayCharacteristics;
        DisplayCharacteristics();
    }

    protected override void OnDisabled() => _equipment.ItemChanged -= DisplayCharacteristics;

    /// <summary>The number of projectiles and the damage of each, such as "4 × 30 + 8 × 35".</summary>
    private static string DescribeShot(ICurrentRun run)
    {
        var (ahead, beside, damage) = (run.ShotsAhead, run.Pellets.Count, Round(run.HitDamage));
        if (beside == 0 || damage == Round(run.Pellets.Damage))
            return Multiply(ahead + beside, damage);

        return $"{Multiply(ahead, damage)} + {Multiply(beside, Round(run.Pellets.Damage))}";

        static string Multiply(int count, string damage) => count > 1 ? $"{count} × {damage}" : damage;
    }

    /// <summary>Rounds like the numbers over the heads in battle.</summary>
    private static string Round(float value) => Amounts.Format((long)MathF.Round(value));
    private static string RoundUp(float value) => Amounts.Format((long)MathF.Ceiling(value));
}
