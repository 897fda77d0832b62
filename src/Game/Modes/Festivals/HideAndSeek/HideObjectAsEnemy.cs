using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>Hides in a monster's costume, and steps out of it where that is beaten.</summary>
public sealed class HideObjectAsEnemy : HideObjectBase
{
    /// <summary>Each chapter has an enemy of its own, with this before the chapter's id.</summary>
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
