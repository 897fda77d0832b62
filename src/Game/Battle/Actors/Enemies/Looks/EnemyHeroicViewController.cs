using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Looks;

/// <summary>Shows the special look of a heroic enemy, which is stronger than others but no boss.</summary>
public sealed class EnemyHeroicViewController : Component
{
    [Content] private Look? _look = null;
    [Content] private SceneObject? _heroicVfx = null;
    [Content] private SceneObject? _heroicTransformation = null;

    public void SetView(bool isHeroic)
    {
        if (_heroicVfx != null)
            _heroicVfx.Active = isHeroic;

        if (_heroicTransformation != null)
            _heroicTransformation.Active = isHeroic;

        _look?.Set("_HeroicSwitcher", isHeroic ? 1 : 0);
    }

    public void OnDied()
    {
        if (_heroicVfx != null)
            _heroicVfx.Active = false;
    }
}
