using Embermoor.Engine;
using R3;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Shows an ability, or something else that the player can choose, with its name and icon.</summary>
public class SelectAbilityView : Component
{
    [Content(Required = true)] private Label _nameText = null!;
    [Content(Required = true)] private Image _iconImage = null!;

    private readonly Subject<SelectAbilityView> _onViewSelected = new();

    public Observable<SelectAbilityView> OnViewSelected => _onViewSelected;

    [Content(ByCodeOnly = true)]
    public string AbilityId { get; private set; } = "";

    /// <summary>Chooses what is shown, like a click.</summary>
    public void Select() => _onViewSelected.OnNext(this);

    public void SetActive(bool isActive) => Object.Active = isActive;

    public void SetData(string abilityId, string text, VectorImage? icon)
    {
        (AbilityId, _nameText.Text, _iconImage.Picture) = (abilityId, text, icon);
        _iconImage.Enabled = icon != null;
        _iconImage.Get<LevelUpAbilityAnimation>()?.Initialized(icon, text);
    }

    protected override void OnCreated()
    {
        Own(_onViewSelected);
        if (Get<Button>() is { } button)
            button.OnClick += Select;
    }
}
