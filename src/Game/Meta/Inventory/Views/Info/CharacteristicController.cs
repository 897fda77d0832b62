using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.UI.Kit.Counters;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Inventory;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>The hero's attack and health with all that he wears, before any ability.</summary>
public sealed class CharacteristicController : Component
{
    [Content(Required = true)] private Label _attack = null!;
    [Content(Required = true)] private Label _damagePerSecond = null!;
    [Content(Required = true)] private Label _health = null!;

    /// <summary>The label of the health. If abilities have changed it, the label also says how much the hero has in battle.</summary>
    [Content(Required = true)] private Label _healthWord = null!;

    private EquipmentManager _equipment = null!;

    public void DisplayCharacteristics()
    {
        var core = GameCore.Instance;
        var hero = core.CharacteristicsManager;
        var weaponLevel = _equipment.GetEquipmentState(EquipmentPlace.Weapon)?.Level ?? 1;
        _attack.Text = Write(hero.DamageBase * hero.ItemDamageModifier);
        _damagePerSecond.Text = Amounts.Format((long)MathF.Round(hero.GetDamagePerSecond(_equipment.GetWeapon(), weaponLevel)));

        var (health, inBattle) = (hero.HpBase, ((ICurrentRun)core.BattleManager).MaxHealth);
        _health.Text = Write(health);
        // Rounded like the number over the hero's head.
        _healthWord.Text = MathF.Abs(inBattle - health) < 1
            ? Translations.Get(Keys.StatKey(Stat.HP))
            : Translations.Get(Keys.HealthInBattle, Amounts.Format((long)MathF.Round(inBattle)));

        static string Write(float value) => Amounts.Format((long)MathF.Ceiling(value));
    }

    protected override void OnEnabled()
    {
        _equipment = GameCore.Instance.EquipmentManager;
        _equipment.ItemChanged += DisplayCharacteristics;
        DisplayCharacteristics();
    }

    protected override void OnDisabled() => _equipment.ItemChanged -= DisplayCharacteristics;
}
