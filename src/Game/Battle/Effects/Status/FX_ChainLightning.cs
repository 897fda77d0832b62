using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Lightning that leaps from one fighter to others. Its lines and flashes are kept for the next strike.</summary>
public sealed class FX_ChainLightning : Component
{
    private const float TravelTime = 0.5f;

    /// <summary>Above the feet.</summary>
    private static readonly Vector3 Heart = new(0, 1, 0);

    [Content(Required = true)] private WorldLine _lineRendererPrefab = null!;
    [Content(Required = true)] private FxController _flashPrefab = null!;

    /// <summary>On the one who is struck first.</summary>
    [Content(Required = true)] private FxController _damageFX = null!;

    private readonly List<Tween> _tweens = [];
    private readonly List<WorldLine> _lines = [];
    private readonly List<FxController> _flashes = [];

    public void StrikePlayer(Action? callback) => _damageFX.Play(callback);

    /// <param name="hit">When a line reaches its target.</param>
    /// <param name="callback">When nothing is left to see.</param>
    public void LightningStrike(Vector3 source, List<EnemyController> enemies, Action<EnemyController> hit, Action callback)
    {
        Clear();
        var left = enemies.Count;
        if (left == 0)
        {
            _damageFX.Play(callback);
            return;
        }

        _damageFX.Play();
        foreach (var enemy in enemies)
            Strike(source + Heart, enemy, hit, OnReported);

        void OnReported()
        {
            if (--left == 0)
                callback();
        }
    }

    /// <summary>Nobody is called any more.</summary>
    public void Clear()
    {
        foreach (var tween in _tweens)
            tween.Stop();
        _tweens.Clear();
        foreach (var line in _lines)
            line.Object.Active = false;
        foreach (var flash in _flashes)
            flash.SetActive(false);
    }

    protected override void OnDisabled() => Clear();

    private void Strike(Vector3 from, EnemyController enemy, Action<EnemyController> hit, Action callback)
    {
        var line = Take(_lines, _lineRendererPrefab);
        line.SetPoints(from, enemy.Transform.Position + Heart);
        (line.From, line.To) = (0, 0);
        _tweens.Add(new Sequence(line)
            .Append(line.DrawTo(1, TravelTime * 0.6))
            .Append(Tweens.Change(() => line.From, value => line.From = value, 1, TravelTime * 0.4, line))
            .OnEnd(Arrive));

        void Arrive()
        {
            line.Object.Active = false;
            if (enemy.Exists() && enemy.IsAlive)
                hit(enemy);

            if (enemy.Exists() && enemy.IsAlive)
                Flash(enemy.Transform.Position + Heart, callback);
            else
                callback();
        }
    }

    private void Flash(Vector3 place, Action callback)
    {
        var flash = Take(_flashes, _flashPrefab);
        flash.Transform.Position = place;
        flash.Play(() =>
        {
            flash.SetActive(false);
            callback();
        });
    }

    private T Take<T>(List<T> idle, T template) where T : Component
    {
        var item = idle.Find(static one => !one.Object.Active);
        if (item == null)
            idle.Add(item = template.Spawn(Object));
        item.Object.Active = true;
        return item;
    }
}
