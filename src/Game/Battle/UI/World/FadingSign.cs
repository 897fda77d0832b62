using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.UI.Hud;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Lets a sign in the world fade while it slides under the HUD, where nobody could read it, or over the hero.</summary>
public sealed class FadingSign : Component, ILateUpdate
{
    private const float FadeDistance = 30, AlphaOverHero = 0.3f, HeroMiddle = 0.9f;

    /// <summary>Half the size of the hero on the screen.</summary>
    private static readonly Vector2 HeroReach = new(36, 54);

    /// <summary>Half the size of the sign on the screen.</summary>
    [Content] private Vector2 _reach = new(90, 27);

    /// <summary>For what the player stops to read.</summary>
    [Content] private bool _mayCoverHero = false;

    [Content] private List<Group> _groups = [];

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;

        var middle = camera.ToScreen(Transform.Position);
        var alpha = Math.Clamp(1 - HudCover.Instance.GetDepth(middle, _reach) / FadeDistance, 0, 1);
        if (!_mayCoverHero && EnemiesManager.IsInitialized && EnemiesManager.Instance.Hero is { IsLive: true } hero)
        {
            var overlap = HeroReach + _reach - Vector2.Abs(middle - camera.ToScreen(hero.Transform.Position + Vector3.UnitY * HeroMiddle));
            alpha = Math.Min(alpha, Math.Clamp(1 - Math.Min(overlap.X, overlap.Y) / FadeDistance, AlphaOverHero, 1));
        }

        foreach (var group in _groups)
            group.Alpha = alpha;
    }
}
