using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Resources.Tables;
using Embermoor.UI.Windows;
using R3;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Offers a few abilities, of which the player takes one.</summary>
public abstract class BaseAbilitySelectionWindow<T> : FramedWindow<T> where T : class, IWindowData
{
    [Content(Required = true)] private Group _canvasGroup = null!;
    [Content(Required = true)] private List<SelectAbilityView> _abilityViews = [];

    /// <summary>The places for abilities, in the order in which they are shown. Those without an ability are inactive.</summary>
    public IReadOnlyList<SelectAbilityView> AbilityViews => _abilityViews;

    /// <summary>False while a choice is being applied, so that the player can't make another one.</summary>
    [Content(ByCodeOnly = true)]
    public bool Interactable
    {
        get;
        protected set
        {
            field = value;
            _canvasGroup.TakesPointer = value;
        }
    }

    /// <summary>The source of the offered abilities.</summary>
    protected abstract AbilityHolder Holder { get; }
    protected static AbilitiesManager AbilitiesManager => GameCore.Instance.AbilitiesManager;
    protected static BattleManager BattleManager => GameCore.Instance.BattleManager;
    protected static LocalizationManager Localization => GameCore.Instance.Localization;
    protected IconsResources? IconsResources => Manager.IconsResources;

    public override void ShowRequest(IWindowData data)
    {
        base.ShowRequest(data);
        if (!_abilityViews.Exists(view => view.Object.Active))
            HideRequest();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var view in _abilityViews)
            Own(view.OnViewSelected.Subscribe(chosen => AbilitySelected(chosen.AbilityId)));
    }

    protected override void PrepareForShowing()
    {
        base.PrepareForShowing();
        Initialize();
        Interactable = true;
    }

    /// <summary>Ids of the abilities on offer.</summary>
    protected virtual IReadOnlyList<string> LoadData() => BattleManager.GenerateRandomAbilities(Holder) ?? [];

    /// <summary>Asks for an offer and shows it.</summary>
    protected virtual void Initialize()
    {
        var ids = LoadData();
        if (ids.Count > _abilityViews.Count)
            Debug.LogWarning("Cant display all skills : Not Enough Slots", this);

        for (var i = 0; i < _abilityViews.Count; i++)
            InitializeView(_abilityViews[i], i < ids.Count ? ids[i] : null);
    }

    protected virtual void InitializeView(SelectAbilityView view, string? abilityId)
    {
        view.SetActive(!string.IsNullOrWhiteSpace(abilityId));
        if (string.IsNullOrWhiteSpace(abilityId))
            return;

        VectorImage? icon = null;
        IconsResources?.TryGetItemById(abilityId, out icon);
        view.SetData(abilityId, GetAbilityText(AbilitiesManager.GetAbility(abilityId).Data.Name), icon);
    }

    protected virtual string GetAbilityText(string key) => Localization.GetTranslation(key);

    protected virtual void AbilitySelected(string? abilityId)
    {
        if (!Interactable || string.IsNullOrWhiteSpace(abilityId))
            return;

        Interactable = false;
        BattleManager.SelectAbility(abilityId, Holder);
        OnAbilityTaken();
    }

    protected virtual void OnAbilityTaken() => HideRequest();
}
