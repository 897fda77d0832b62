using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>A hider in a monster's costume, who comes out when the hero has beaten the monster.</summary>
public sealed class HideObjectAsEnemy : HideObjectBase
{
    /// <summary>
    /// The first part of the enemy's id, such as "mummer". The chapter's id is appended, since each chapter has its own enemy.
    /// </summary>
    [Content(Required = true)] private string _id = "";

    private EnemyController? _enemy;
    private bool _isBeaten;

    public override async Task HideAsync()
    {
        Figure.Object.Active = false;
        var chapter = GameCore.Instance.ChaptersManager.CurrentChapter;
        var enemy = await EnemiesManager.Instance.SpawnAsync($"{_id}_{chapter}", Transform.Position, 1);
        if (UntilRemoved.IsCancellationRequested)
            enemy.DisableAndReturnToPool();

        UntilRemoved.ThrowIfCancellationRequested();
        _enemy = enemy;
        enemy.Died += OnDied;
        await Frame.Until(() => _isBeaten, UntilRemoved);
        Figure.Object.Active = true;
        Figure.SetSpawn();
    }

    public override void Remove()
    {
        _enemy?.Died -= OnDied;
        _enemy?.DisableAndReturnToPool();
        base.Remove();
    }

    private void OnDied()
    {
        _enemy!.Died -= OnDied;
        (Transform.Position, _enemy, _isBeaten) = (_enemy.Transform.Position with { Y = 0 }, null, true);
    }
}
