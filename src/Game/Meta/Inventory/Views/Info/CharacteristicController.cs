using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.Inventory.Views.Info;

/// <summary>The hero's attack and health with all that he wears.</summary>
public sealed class CharacteristicController : Component
{
    [Content(Required = true)] private Label _attack = null!;
    [Content(Required = true)] private Label _health = null!;

    private EquipmentManager _equipment = null!;

    public void DisplayCharacteristics()
    {
        var hero = GameCore.Instance.CharacteristicsManager;
        _attack.Text = Amounts.Format((long)MathF.Ceiling(hero.DamageBase * hero.ItemDamageModifier));
        _health.Text = Amounts.Format((long)MathF.Ceiling(hero.HpBase));
    }

    protected override void OnEnabled()
    {
        _equipment = GameCore.Instance.EquipmentManager;
        _equipment.ItemChanged += DisplayCharacteristics;
        DisplayCharacteristics();
    }

    protected override void OnDisabled() => _equipment.ItemChanged -= DisplayCharacteristics;
}
