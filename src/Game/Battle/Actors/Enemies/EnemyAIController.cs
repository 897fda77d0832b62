using Embermoor.Battle.Actors.Enemies.Minds;
using Embermoor.Battle.Logic.Enemies;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Leads one enemy through its patterns, behaviour after behaviour.</summary>
public sealed class EnemyAIController
{
    private readonly Action _doFinishBehavior;

    private EnemyAI _ai = null!;
    private EnemyPattern? _currentPattern;
    private EnemyBehavior? _currentBehavior;
    private EnemyController _enemyController = null!;
    private IEnemy _model = null!;
    private int _behaviorIndex = -1;
    private bool _isPaused, _isStarting, _isDue;

    public EnemyAIController() => _doFinishBehavior = DoFinishBehavior;

    public void Init(EnemyController enemyController, IEnemy model, EnemyAI ai)
    {
        (_enemyController, _model, _ai) = (enemyController, model, ai);
        (_behaviorIndex, _currentBehavior, _isPaused, _isDue) = (-1, null, false, false);
        _currentPattern = ai.GetEnemyPattern();
    }

    public void StartAI()
    {
        _behaviorIndex = -1;
        DoBehavior();
    }

    public void Tick(BehaviorUpdateType updateType)
    {
        if (_isPaused)
            return;

        if (_isDue)
            DoBehavior();
        else if (_currentBehavior != null && _currentBehavior.Type == updateType)
            _currentBehavior.OnUpdate(_doFinishBehavior, _enemyController);
    }

    /// <summary>While it is paused the behaviour isn't called.</summary>
    public void TogglePause(bool state)
    {
        if (_isPaused == state)
            return;

        _isPaused = state;
        if (state)
            _currentBehavior?.OnPause(_enemyController);
        else
            _currentBehavior?.OnResume(_enemyController);
    }

    public void Stop()
    {
        // What ends only because of the stop must not start anything new.
        var stopped = _currentBehavior;
        (_currentBehavior, _isDue) = (null, false);
        stopped?.OnFinish(_enemyController);
    }

    /// <summary>Starts the next behaviour. One that ends at once lets the following one begin in the next tick.</summary>
    private void DoBehavior()
    {
        _isDue = false;
        _behaviorIndex++;
        if (_currentPattern == null || _behaviorIndex >= _currentPattern.BehaviorsCount)
        {
            _behaviorIndex = 0;
            _currentPattern = _ai.GetEnemyPattern();
        }

        // Nothing in mind: it stands.
        if (_currentPattern is not { BehaviorsCount: > 0 })
            return;

        _enemyController.Data!.Reset();
        _currentBehavior = _currentPattern.GetBehavior(_behaviorIndex);
        _isStarting = true;
        _currentBehavior.OnStart(_doFinishBehavior, _enemyController, _model);
        _isStarting = false;
        if (_isPaused)
            _currentBehavior?.OnPause(_enemyController);
    }

    private void DoFinishBehavior()
    {
        if (_currentBehavior is not { } finished)
            return;

        _currentBehavior = null;
        finished.OnFinish(_enemyController);
        if (_isStarting)
            _isDue = true;
        else
            DoBehavior();
    }
}
