using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Makes the UI <see cref="Group"/> on its object transparent while an enemy that has noticed the hero is behind it.</summary>
public sealed class FadesOverEnemies : Component
{
    private const double CheckSeconds = 0.2, FadeSeconds = 0.4;

    /// <summary>The group becomes opaque again after so many checks without an enemy, so that it doesn't flicker.</summary>
    private const int ChecksUntilClear = 10;

    /// <summary>A new text stays opaque for so many checks, so that it can be read.</summary>
    private const int ChecksToRead = 20;

    /// <summary>The middle of an enemy above the ground, and how far the enemy and its bar extend from there on the screen.</summary>
    private const float MiddleHeight = 1.3f, Reach = 70;

    [Content] private float _alpha = 0.3f;

    private Tween _fade = null!;
    private int _clearChecks = ChecksUntilClear;
    private int _checksToRead;
    private bool _isPale;

    /// <summary>Call this when the group shows a new text.</summary>
    public void LetRead() => _checksToRead = ChecksToRead;

    protected override void OnCreated()
    {
        var group = Get<Group>()!;
        _fade = group.FadeTo(group.Alpha, FadeSeconds).Keep();
        Every(CheckSeconds, Check, Clock.Game);
    }

    private void Check()
    {
        if (_checksToRead > 0)
            (_checksToRead, _clearChecks) = (_checksToRead - 1, ChecksUntilClear);
        else
            _clearChecks = CoversEnemy() ? 0 : _clearChecks + 1;

        if (_isPale == _clearChecks < ChecksUntilClear)
            return;

        _isPale = !_isPale;
        _fade.To(_isPale ? _alpha : 1, FadeSeconds).Play();
    }

    private bool CoversEnemy()
    {
        if (!EnemiesManager.IsInitialized || Camera.Main is not { } camera)
            return false;

        var low = Rectangle.ToWorld(new Vector3(Rectangle.LowerLeft, 0)).AsVector2() - new Vector2(Reach);
        var high = Rectangle.ToWorld(new Vector3(Rectangle.LowerLeft + Rectangle.ShownSize, 0)).AsVector2() + new Vector2(Reach);
        var enemies = EnemiesManager.Instance.Enemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            var place = camera.ToScreen(enemies[i].Transform.Position + Vector3.UnitY * MiddleHeight);
            if (enemies[i] is { IsAlive: true, IsWaiting: false } && place == Vector2.Clamp(place, low, high))
                return true;
        }

        return false;
    }
}
