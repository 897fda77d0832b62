using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>The icon of one difficulty level in the enter window.</summary>
public sealed class DungeonDifficultyItem : Component
{
    [Content(Required = true)] private SceneObject _item = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private SceneObject _startParticle = null!;
    [Content(Required = true)] private SceneObject _flameParticle = null!;

    public VectorImage? IconSprite => _icon.Picture;

    public void ClearParticles() => _startParticle.Active = _flameParticle.Active = false;
    public void SetActivity(bool isReached) => _item.Active = isReached;
    public void SetCurrentItem() => _item.Active = _flameParticle.Active = true;
    public void ShowOpeningTeaser() => _startParticle.Active = true;
}
