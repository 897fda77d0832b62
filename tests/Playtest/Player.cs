using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Hero.Weapons;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Playtest;

/// <summary>A careful player: keeps monsters at the end of the hero's range, steps out of the way of shots, and goes where his level belongs.</summary>
internal sealed class Player(int seed, Figures figures)
{
    /// <summary>Frames between two decisions: a tenth of a second.</summary>
    public const int Pause = 6;

    private const float Speed = 5.5f, Look = 0.35f;
    private static readonly Key[] Cards = [Key.D1, Key.D2, Key.D3];
    private static readonly int[] LevelsOfAreas = [1, 5, 9, 14];

    private readonly Random _random = new(seed);
    private readonly Hands _hands = new();
    private readonly Paths _paths = new();
    private readonly List<EnemySpawnPoint> _points = [.. Scenes.FindAll<EnemySpawnPoint>()];
    private readonly Dictionary<EnemySpawnPoint, double> _visited = [];
    private EnemySpawnPoint? _goal;
    private int _patience;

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
            LetGo();
            return;
        }
        if (Nearest() is { } enemy && Distance(enemy) < 12)
            _hands.Walk(BestWay(enemy));
        else
            Travel();
        if (_random.Next(50) == 0)
            _hands.Tap(Key.Space);
    }

    public void LetGo() => _hands.Walk(default);

    /// <summary>Reads for a moment, then takes any card.</summary>
    private void Choose()
    {
        LetGo();
        if (_random.Next(8) == 0)
            _hands.Tap(Cards[_random.Next(Cards.Length)]);
    }

    private static EnemyController? Nearest() => EnemiesManager.Instance.GetClosestEnemy(Hero.Transform.Position, 14);

    private static float Distance(EnemyController enemy) => Flat(enemy.Transform.Position - Hero.Transform.Position).Length();

    /// <summary>Tries the eight ways and standing still, and takes the one on which least can happen.</summary>
    private Vector2 BestWay(EnemyController enemy)
    {
        var place = Hero.Transform.Position;
        var wished = Scenes.Find<PlayerShootingController>()!.AttackRange * 0.8f;
        var shots = Scenes.FindAll<ProjectileController>().Where(shot => !shot.Object.Name.StartsWith("Hero")).ToList();
        Vector2 best = default;
        var least = float.MaxValue;
        for (var i = 0; i <= 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            var way = i == 8 ? default : new Vector2(sin, cos);
            var there = place + new Vector3(way.X, 0, way.Y) * Speed * Look;
            if (i < 8 && Physics.SphereCast(place with { Y = 0.7f }, 0.4f, new Vector3(way.X, 0, way.Y), 1.6f, out _, LayerMask.Of("Obstacle", "Frame", "Water")))
                continue;
            var danger = MathF.Abs(Flat(enemy.Transform.Position - there).Length() - wished) * 0.5f + (float)_random.NextDouble() * 0.3f;
            foreach (var other in EnemiesManager.Instance.Enemies)
                danger += Fear(Flat(other.Transform.Position - there).Length(), 3.2f) * 3;
            foreach (var shot in shots)
                danger += Fear(FromLine(Flat(there - shot.Transform.Position), Flat(shot.Transform.Forward)), 1.1f) * 4;
            if (danger < least)
                (least, best) = (danger, way);
        }
        return best;
    }

    /// <summary>To the place of a monster that fits the level and wasn't visited for long.</summary>
    private void Travel()
    {
        var place = Hero.Transform.Position;
        if (_goal == null || Flat(_goal.Position - place).Length() < 5 || _patience-- < 0)
        {
            if (_goal != null)
                _visited[_goal] = figures.Minutes;
            var area = Array.FindLastIndex(LevelsOfAreas, level => level <= figures.Level) + 1;
            _goal = _points.Where(point => AreaOf(point) <= area)
                .MinBy(point => Flat(point.Position - place).Length() - AreaOf(point) * 30 + (figures.Minutes - _visited.GetValueOrDefault(point, -9) < 1 ? 100 : 0));
            _patience = 400;
        }
        var next = _goal == null ? null : _paths.Next(place, _goal.Position);
        if (next == null)
            _patience = 0;
        _hands.Walk(next is { } step ? Vector2.Normalize(Flat(step - place) + new Vector2(1e-4f)) : default);
    }

    /// <summary>Monsters of the outer areas carry its number: "wolf_3".</summary>
    private static int AreaOf(EnemySpawnPoint point) => point.EnemyId[^1] is >= '2' and <= '4' and var area ? area - '0' : 1;

    private static float Fear(float distance, float reach) => Math.Max(0, 1 - distance / reach) * 3;

    private static float FromLine(Vector2 from, Vector2 line)
    {
        var along = Vector2.Dot(from, line);
        return along is < 0 or > 7 ? 9 : (from - line * along).Length();
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
