using Embermoor.Engine;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>An ability's icon together with its name, for whatever moves the icon about.</summary>
public sealed class LevelUpAbilityAnimation : Component
{
    [Content(Required = true)] private Image _image = null!;

    [Content(ByCodeOnly = true)]
    public string AbilityName { get; private set; } = "";

    public void Initialized(VectorImage? sprite, string abilityName) => (_image.Picture, AbilityName) = (sprite, abilityName);
}
