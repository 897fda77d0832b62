using Embermoor.Battle.Logic.Abilities;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Battle.UI.Windows.Choices;

public sealed record LevelUpWindowData : IWindowData
{
    public static readonly LevelUpWindowData Default = new();

    public string WindowName => "LevelUpWindow";
    public WindowType Type => WindowType.LevelUp;
    public WindowPriority Priority => WindowPriority.Run;
}

/// <summary>Offers three ability cards for each level gained, until the player has made all his choices.</summary>
public sealed class LevelUpWindow : BaseAbilitySelectionWindow<LevelUpWindowData>
{
    private const double DealSeconds = 0.5, LeaveSeconds = 0.34, BetweenCards = 0.15;

    [Content(Required = true)] private AudioSource _pickSound = null!;

    protected override AbilityHolder Holder => AbilityHolder.LevelUp;

    protected override void Initialize()
    {
        base.Initialize();
        WindowFrame.Title = Localization.GetTranslation(LocalizationKeys.Battle.Level, BattleManager.Progression.Level).ToUpper(null);
    }

    protected override void InitializeView(SelectAbilityView view, string? abilityId)
    {
        base.InitializeView(view, abilityId);
        if (view is not AbilityCardView card || abilityId == null)
            return;

        var held = BattleManager.AbilitySystem.AppliedAbilities.Count(ability => ability.Data.ID == abilityId);
        card.SetDetails(AbilitiesManager.GetAbility(abilityId).Data, held, Localization);
    }

    protected override void ProcessShow()
    {
        base.ProcessShow();
        Deal();
    }

    protected override void AbilitySelected(string? abilityId)
    {
        if (!Interactable)
            return;

        foreach (var view in AbilityViews)
            (view as AbilityCardView)?.Leave(view.AbilityId == abilityId);
        _pickSound.Play();
        base.AbilitySelected(abilityId);
    }

    protected override void OnAbilityTaken() => After(LeaveSeconds, DealAgainOrHide);

    private void DealAgainOrHide()
    {
        if (!IsActive)
            return;

        if (BattleManager.LevelUpSystem.CanGenerate)
            Initialize();

        if (!BattleManager.LevelUpSystem.CanGenerate)
            HideRequest();
        else
            Deal();
    }

    /// <summary>Shows the cards. They take no input at first, because the player may still hold a button from the fight.</summary>
    private void Deal()
    {
        Interactable = false;
        for (var i = 0; i < AbilityViews.Count; i++)
            (AbilityViews[i] as AbilityCardView)?.Appear(i * BetweenCards);
        After(WindowFrame.IsOpen ? DealSeconds : WindowFrame.UnaskedSeconds, () => Interactable = true);
    }
}
