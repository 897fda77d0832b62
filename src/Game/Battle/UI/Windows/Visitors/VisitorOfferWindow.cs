using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Windows;

namespace Embermoor.Battle.UI.Windows.Visitors;

/// <summary>A visitor offers abilities on cards. The one that is taken is announced on the HUD.</summary>
public abstract class VisitorOfferWindow<T> : BaseAbilitySelectionWindow<T> where T : class, IWindowData
{
    [Content(Required = true)] private NpcWindowAnimationController _animationController = null!;

    protected override void ProcessShow()
    {
        base.ProcessShow();
        _animationController.StartAnimations();
    }

    protected override void InitializeView(SelectAbilityView view, string? abilityId)
    {
        base.InitializeView(view, abilityId);
        if (view is not AbilityCardView card || string.IsNullOrWhiteSpace(abilityId))
            return;

        var held = BattleManager.AbilitySystem.AppliedAbilities.Count(ability => ability.Data.ID == abilityId);
        card.SetDetails(AbilitiesManager.GetAbility(abilityId).Data, held, Localization);
    }

    protected override void AbilitySelected(string? abilityId)
    {
        if (!Interactable || string.IsNullOrWhiteSpace(abilityId))
            return;

        base.AbilitySelected(abilityId);
        AbilityInfo.Announce(abilityId);
        AudioController.Instance.PlaySound(UISounds.NpcAcept);
    }

    protected void Decline()
    {
        if (!Interactable)
            return;

        Interactable = false;
        BattleManager.DeclineAbility(Holder);
        HideRequest();
    }
}
