using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.ActiveSkills;

/// <summary>Shows a button for the worn amulet and trophy, and gives the hero their abilities while a skill is on.</summary>
public sealed class ActiveSkillsPanel : Component, IUpdate
{
    [Content(Required = true)] private List<ActiveSkillView> _skillViews = [];

    /// <summary>
    /// The items whose abilities the hero has at present, by their buttons. Such an item may be taken off before its skill ends.
    /// </summary>
    private readonly Dictionary<ActiveSkillView, EquipmentData> _applied = [];
    private EquipmentManager _equipment = null!;
    private BattleManager _battle = null!;
    private BaseHealthCharacteristic? _health;

    /// <summary>Advances the buttons' durations and cooldowns. Runs only while a skill is on or cooling down.</summary>
    public void Update()
    {
        var isRunning = false;
        foreach (var view in _skillViews)
        {
            view.Advance(Time.Delta);
            isRunning |= !view.IsReady;
        }

        Enabled = isRunning;
    }

    protected override void OnStarted()
    {
        (_equipment, _battle) = (GameCore.Instance.EquipmentManager, GameCore.Instance.BattleManager);
        _health = _battle.Player.HealthCharacteristic;
        _health.Died += OnDied;
        _health.RiseFinished += OnRiseFinished;
        foreach (var view in _skillViews)
        {
            view.OnClick += OnClicked;
            view.OnDeactivated += RemoveSkill;
            Own(_equipment.Watch(view.EquipmentPlace, () => ShowItem(view)));
            ShowItem(view);
        }

        GameCore.Instance.Localization.OnLocalizationChanged += Explain;
    }

    protected override void OnDestroyed()
    {
        _health?.Died -= OnDied;
        _health?.RiseFinished -= OnRiseFinished;

        // The hero outlives the HUD, and would keep the skill for good.
        if (Application.IsQuitting)
            return;

        _skillViews.ForEach(RemoveSkill);
        GameCore.Instance.Localization.OnLocalizationChanged -= Explain;
    }

    private void ShowItem(ActiveSkillView view)
    {
        var place = view.EquipmentPlace;
        var item = _equipment.GetEquipmentData(place);
        RemoveSkill(view);
        view.Object.Active = item != null;
        if (item == null)
            return;

        Explain(view);
        view.SetIcon(item.GetIconItem());
        view.SetDurationAndCooldown(_equipment.GetActiveSkillDuration(place), _equipment.GetActiveSkillCooldown(place));
    }

    private void Explain() => _skillViews.ForEach(Explain);

    private void Explain(ActiveSkillView view)
    {
        if (_equipment.GetEquipmentData(view.EquipmentPlace) is not { Ability.Count: > 0 } item)
            return;

        var ability = GameCore.Instance.AbilitiesManager.GetAbility(item.Ability.Values.First()).Data;
        var tooltip = view.Get<Tooltip>()!;
        tooltip.TextKey = LocalizationKeys.Items.About;
        tooltip.Arguments = [Translations.Get(ability.Name), GameCore.Instance.Localization.GetAbilityInfo(ability)];
    }

    private void OnClicked(ActiveSkillView view)
    {
        Enabled = true;
        AudioController.Instance.PlaySound(UISounds.ActiveSkill);
        ApplySkill(view);
    }

    private void ApplySkill(ActiveSkillView view)
    {
        if (!_equipment.GetEquippedItems().TryGetValue(view.EquipmentPlace, out var item) || !_applied.TryAdd(view, item.Data))
            return;

        foreach (var ability in item.Data.Ability.Values)
            _battle.SelectAbility(ability, AbilityHolder.Equipment);

        GameCore.Instance.EventManager.PushEvent(new ActiveSkillUsedEvent(item.Data.ID, item.Data.Rarity, item.State.Level));
    }

    private void RemoveSkill(ActiveSkillView view)
    {
        if (!_applied.Remove(view, out var item))
            return;

        foreach (var ability in item.Ability.Values)
            _battle.RemoveAbility(ability, AbilityHolder.Equipment);
    }

    private void OnDied(HitType type, HitInfo hit)
    {
        foreach (var view in _skillViews)
        {
            view.SetFrozen(true);
            RemoveSkill(view);
        }
    }

    private void OnRiseFinished()
    {
        foreach (var view in _skillViews)
        {
            view.SetFrozen(false);
            if (view.IsActive)
                ApplySkill(view);
        }
    }
}
