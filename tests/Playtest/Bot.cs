using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Playtest;

/// <summary>
/// A careful player of flesh and blood: he stands and lets the hero shoot, steps aside when something comes too close, goes where
/// his level belongs, and is always a moment late.
/// </summary>
internal sealed class Bot(int seed, PlayStats figures)
{
    /// <summary>Frames between two decisions. Each is made on what the last look showed.</summary>
    public const int FramesPerDecision = 15;
    public const double MinutesPerDecision = FramesPerDecision / 3600.0;

    private const float Speed = 5.5f, Look = 0.35f;
    private static readonly Key[] Cards = [Key.D1, Key.D2, Key.D3];

    private readonly Random _random = new(seed);
    private readonly BotInput _hands = new();
    private readonly RoutePlanner _journey = new(figures);
    private readonly LayerMask _walls = LayerMask.Of("Obstacle", "Frame", "Water");
    private Threats? _seen;

    private static PlayerController Hero => BattleController.Instance.PlayerController;

    public void Decide()
    {
        if (Scenes.Find<LevelUpWindow>() is { Object.ActiveInScene: true })
        {
            Choose();
            return;
        }
        if (!Hero.Exists() || !Hero.Object.ActiveInScene || GameCore.Instance.BattleManager.Player.Health <= 0)
        {
            ReleaseKeys();
            return;
        }
        if (_seen?.Target is { } enemy && enemy.Exists() && _journey.IsWorthAFight(enemy.AssetId))
            _hands.Walk(BestWay(_seen, enemy));
        else
            _hands.Walk(_journey.Next(Hero.Transform.Position));
        if (_random.Next(20) == 0)
            _hands.Tap(Key.Space);
        _seen = Threats.Around(Hero);
        figures.RecordTarget(_seen.Target, MinutesPerDecision);
    }

    public void ReleaseKeys() => _hands.Walk(default);

    /// <summary>Reads for a moment, then takes any card.</summary>
    private void Choose()
    {
        ReleaseKeys();
        if (_random.Next(4) == 0)
            _hands.Tap(Cards[_random.Next(Cards.Length)]);
    }

    /// <summary>Tries the eight ways and standing still, and takes the one on which least can happen.</summary>
    private Vector2 BestWay(Threats seen, EnemyController enemy)
    {
        var place = Hero.Transform.Position;
        var reach = Hero.ShootingController.AttackRange * 0.9f;
        Vector2 best = default;
        var least = float.MaxValue;
        for (var i = 0; i <= 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            var way = i == 8 ? default : new Vector2(sin, cos);
            if (i < 8 && Physics.SphereCast(place with { Y = 0.7f }, 0.4f, new Vector3(way.X, 0, way.Y), 1.6f, out _, _walls))
                continue;
            var there = Flat(place) + way * Speed * Look;
            var tooFar = Math.Max(0, (Flat(enemy.Transform.Position) - there).Length() - reach);
            var effort = i < 8 ? 0.3f : 0;
            var danger = seen.DangerAt(there) + tooFar + effort + _random.NextSingle() * 0.3f;
            if (danger < least)
                (least, best) = (danger, way);
        }
        return best;
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
