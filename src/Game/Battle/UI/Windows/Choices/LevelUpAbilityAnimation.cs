using Embermoor.Engine;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>The icon on the card of an ability that the player can choose, with the name of that ability.</summary>
public sealed class LevelUpAbilityAnimation : Component
{
    [Content(Required = true)] private Image _image = null!;

    [Content(ByCodeOnly = true)]
    public string AbilityName { get; private set; } = "";

    public void Initialized(VectorImage? sprite, string abilityName) => (_image.Picture, AbilityName) = (sprite, abilityName);
}
