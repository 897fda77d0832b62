using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Looks;
using Embermoor.Battle.UI.Hud;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>
/// Keeps the bars of enemies near the hero readable. They show only the health, and move so that they cover neither his bar nor each other.
/// In a crowd this applies to all enemies around, a bar that would cover his figure is hidden, and he gets a light rim. A bar that lies
/// under the HUD's upper edge moves down until it can be seen.
/// </summary>
public sealed class CrowdedBars : Component, IUpdate
{
    /// <summary>Distances to the hero at which an enemy joins and leaves the crowd. They differ, so that its bar doesn't flicker.</summary>
    private const float JoinDistance = 2.6f, LeaveDistance = 3.2f;

    /// <summary>Radius around the hero in which enemies are counted for a crowd. It is larger than the screen.</summary>
    private const float CrowdDistance = 14;

    /// <summary>Numbers of enemies at which a crowd forms and breaks up.</summary>
    private const int CrowdForms = 7, CrowdBreaksUp = 4;

    /// <summary>Seconds for which blasts and smoke still cover the hero after a crowd has broken up.</summary>
    private const double Afterglow = 1.5;

    /// <summary>Bars slide to their places, so nobody sees that these are chosen only in every third frame.</summary>
    private const int FramesBetweenPlacings = 3;

    /// <summary>How many rows above and below its own place a bar may move to.</summary>
    private const int Rows = 7;
    private const float RowHeight = 0.13f;

    /// <summary>How far down a bar may move at most, in metres. Farther down it would be at the enemy's feet.</summary>
    private const float LowestLift = -2.2f;

    /// <summary>
    /// Distances across and up within which a bar covers another enemy's bar, and the hero's bar with the number above it.
    /// </summary>
    private static readonly Vector2 BarClearance = new(1.1f, 0.22f), HeroClearance = new(1.45f, 0.45f);
    private static readonly Vector2 HeroCentre = new(0, 0.18f);

    /// <summary>
    /// Distances from the middle of the hero's figure and bar within which another bar covers them, and that middle relative to his bar.
    /// </summary>
    private static readonly Vector2 FigureClearance = new(1.3f, 1.45f), FigureCentre = new(0, -0.85f);

    /// <summary>How much farther a hidden bar has to be away to show again, so that it doesn't flicker.</summary>
    private const float ShowsAgain = 1.15f;

    /// <summary>Half the size of a bar on the screen.</summary>
    private static readonly Vector2 BarReach = new(60, 15);

    /// <summary>The places of all bars in this frame, along the axes of the screen and relative to the hero's bar.</summary>
    private readonly List<Vector2> _placed = [];
    private bool _isCrowd, _coversHero;
    private double _coveredUntil;

    [Content(ByCodeOnly = true)]
    public PlayerWorldHealthBar? HeroBar { get; set; }

    public void Update()
    {
        if (!HeroBar.Exists() || Camera.Main is not { } camera)
            return;

        if (Frame.Count % FramesBetweenPlacings == 0)
            PlaceBars(HeroBar.Transform.Position, camera);

        var up = camera.Transform.Up;
        var enemies = EnemiesManager.Instance.Enemies;
        for (var i = 0; i < enemies.Count; i++)
            enemies[i].InfoPanel?.SlideBar(up);
    }

    private void PlaceBars(Vector3 heroBar, Camera camera)
    {
        var (right, up) = (camera.Transform.Right, camera.Transform.Up);
        var hero = EnemiesManager.Instance.Hero.Transform.Position;
        var hasFallen = !EnemiesManager.Instance.Hero.BaseHealthCharacteristic.IsAlive;
        var enemies = EnemiesManager.Instance.Enemies;
        _placed.Clear();
        var around = 0;
        for (var i = 0; i < enemies.Count; i++)
        {
            if (enemies[i].InfoPanel is not { } panel)
                continue;

            var distance = Vector3.Distance(enemies[i].Transform.Position, hero);
            around += distance < CrowdDistance && panel.ShowsBar ? 1 : 0;
            // What a boss drops would look like a payment as soon as his bar comes back over him.
            panel.IsCrowded = hasFallen || distance < (_isCrowd ? CrowdDistance : panel.IsCrowded ? LeaveDistance : JoinDistance);
            panel.BarLift = 0;
            if (!panel.ShowsBar)
                continue;

            var offset = panel.Transform.Position - heroBar;
            var place = new Vector2(Vector3.Dot(offset, right), Vector3.Dot(offset, up));
            panel.IsBarInTheWay = _coversHero && Covers(place, FigureCentre, FigureClearance * (panel.IsBarInTheWay ? ShowsAgain : 1));
            if (panel.IsCrowded && !panel.IsBarInTheWay)
                panel.BarLift = Place(place);

            panel.BarLift = Math.Min(panel.BarLift, GetRoomAbove(panel, up, camera));
        }

        _isCrowd = around >= (_isCrowd ? CrowdBreaksUp : CrowdForms);
        if (_isCrowd)
            _coveredUntil = Clock.Game.Seconds + Afterglow;

        _coversHero = EnemiesManager.Instance.IsHeroCovered = Clock.Game.Seconds < _coveredUntil;
        EnemiesManager.Instance.Hero.CharacterFx?.Look?.HasRim = _coversHero;
    }

    private static bool Covers(Vector2 a, Vector2 b, Vector2 clearance) =>
        MathF.Abs(a.X - b.X) < clearance.X && MathF.Abs(a.Y - b.Y) < clearance.Y;

    /// <summary>How far the bar may move up, in metres. This is negative if it lies under the HUD's upper edge.</summary>
    private static float GetRoomAbove(EnemyInfoPanel panel, Vector3 up, Camera camera)
    {
        var place = camera.ToScreen(panel.Transform.Position);
        var height = HudCover.Instance.GetHeightBelowTopStrip(place, BarReach);
        if (height >= place.Y)
            return float.MaxValue;

        var unitsPerMetre = camera.ToScreen(panel.Transform.Position + up).Y - place.Y;
        return Math.Max(LowestLift, (height - place.Y) / unitsPerMetre);
    }

    /// <summary>Moves a bar to the nearest free row and returns how far up that is. If none is free, the bar stays where it is.</summary>
    private float Place(Vector2 position)
    {
        for (var i = 0; i <= 2 * Rows; i++)
        {
            var lift = (i % 2 == 0 ? -i / 2 : i / 2 + 1) * RowHeight;
            if (!IsFree(position with { Y = position.Y + lift }))
                continue;

            _placed.Add(position with { Y = position.Y + lift });
            return lift;
        }

        return 0;
    }

    private bool IsFree(Vector2 position)
    {
        foreach (var other in _placed)
        {
            if (Covers(position, other, BarClearance))
                return false;
        }

        return !Covers(position, HeroCentre, HeroClearance) && !(_coversHero && Covers(position, FigureCentre, FigureClearance));
    }
}
