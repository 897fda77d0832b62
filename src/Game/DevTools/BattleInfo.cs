using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.DevTools;

/// <summary>Shows testers the chapter, the hero's position, and the numbers of enemies and shots.</summary>
public sealed class BattleInfo : Component, IUpdate
{
    private const double Frequency = 0.5;

    [Content(Required = true)] private Label _text = null!;

    private double _nextTime;

    public void Update()
    {
        if (Time.SinceStart < _nextTime || EnemiesManager.Instance.Enemies is not { } enemies)
            return;

        _nextTime = Time.SinceStart + Frequency;
        var place = BattleController.Instance.PlayerController.Transform.Position;
        _text.Text = $"{GameCore.Instance.ChaptersManager.CurrentChapter}   x {place.X:0}   z {place.Z:0}   " +
            $"enemies {enemies.Count}   shots {ProjectileManager.Instance.FlyingCount}";
    }
}
