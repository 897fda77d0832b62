using Embermoor.Engine;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Holds an ability's icon and its name for an animation that moves the icon.</summary>
public sealed class LevelUpAbilityAnimation : Component
{
    [Content(Required = true)] private Image _image = null!;

    [Content(ByCodeOnly = true)]
    public string AbilityName { get; private set; } = "";

    public void Initialized(VectorImage? sprite, string abilityName) => (_image.Picture, AbilityName) = (sprite, abilityName);
}
