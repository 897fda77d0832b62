using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Actors.Behaviors;

/// <summary>Controls one enemy, pet or patrolman: runs the behaviours of its patterns one after another.</summary>
public sealed class BehaviorRunner<TActor> where TActor : class, IBehaviorActor<TActor>
{
    private readonly Action _doFinishBehavior;

    private BehaviorPattern<TActor>? _currentPattern, _interruptedPattern;
    private Behavior<TActor>? _currentBehavior;
    private BehaviorUpdateType _currentType;
    private TActor _actor = null!;
    private IProjectileDamageApplier _damageApplier = null!;
    private int _behaviorIndex = -1, _interruptedIndex;
    private bool _isPaused, _isStarting, _isDue;

    public BehaviorRunner() => _doFinishBehavior = DoFinishBehavior;

    /// <summary>
    /// Sets the actor to control, and the object that calculates and deals the damage of its attacks. The actor does nothing before <see
    /// cref="Start"/>.
    /// </summary>
    public void Init(TActor actor, IProjectileDamageApplier damageApplier)
    {
        (_actor, _damageApplier) = (actor, damageApplier);
        (_behaviorIndex, _currentBehavior, _interruptedPattern, _isPaused, _isDue) = (-1, null, null, false, false);
        _currentPattern = actor.GetNextPattern();
    }

    /// <summary>Starts the first behaviour of the given pattern, or of the current one.</summary>
    public void Start(BehaviorPattern<TActor>? pattern = null)
    {
        (_currentPattern, _behaviorIndex, _interruptedPattern) = (pattern ?? _currentPattern, -1, null);
        DoBehavior();
    }

    /// <summary>Whether <see cref="Tick"/> has something to do in this kind of update.</summary>
    public bool Wants(BehaviorUpdateType updateType) => !_isPaused && (_isDue || (_currentBehavior != null && _currentType == updateType));

    public void Tick(BehaviorUpdateType updateType)
    {
        if (!Wants(updateType))
            return;

        if (_isDue)
            DoBehavior();
        else
            _currentBehavior!.OnUpdate(_doFinishBehavior, _actor);
    }

    /// <summary>Pauses (true) or resumes (false) the current behaviour.</summary>
    public void TogglePause(bool state)
    {
        if (_isPaused == state)
            return;

        _isPaused = state;
        if (state)
            _currentBehavior?.OnPause(_actor);
        else
            _currentBehavior?.OnResume(_actor);
    }

    public void Stop()
    {
        // Cleared first, or the end of this behaviour would start the next one.
        var stopped = _currentBehavior;
        (_currentBehavior, _isDue) = (null, false);
        stopped?.OnFinish(_actor);
    }

    /// <summary>Runs this pattern first, and then the current behaviour from its start.</summary>
    public void Interrupt(BehaviorPattern<TActor> pattern)
    {
        Stop();
        (_interruptedPattern, _interruptedIndex) = (_currentPattern, _behaviorIndex);
        (_currentPattern, _behaviorIndex) = (pattern, -1);
        DoBehavior();
    }

    /// <summary>Starts the next behaviour. One that ends at once lets the following one begin in the next tick.</summary>
    public void DoBehavior()
    {
        _isDue = false;
        _behaviorIndex++;
        if (_currentPattern == null || _behaviorIndex >= _currentPattern.BehaviorsCount)
        {
            (_currentPattern, _behaviorIndex) = _interruptedPattern == null
                ? (_actor.GetNextPattern(), 0) : (_interruptedPattern, _interruptedIndex);
            _interruptedPattern = null;
        }

        // Without a pattern the actor stands still.
        if (_currentPattern is not { BehaviorsCount: > 0 })
            return;

        _actor.BehaviorData.Reset();
        _currentBehavior = _currentPattern.GetBehavior(_behaviorIndex);
        _currentType = _currentBehavior.Type;
        _isStarting = true;
        _currentBehavior.OnStart(_doFinishBehavior, _actor, _damageApplier);
        _isStarting = false;
        if (_isPaused)
            _currentBehavior?.OnPause(_actor);
    }

    private void DoFinishBehavior()
    {
        if (_currentBehavior is not { } finished)
            return;

        _currentBehavior = null;
        finished.OnFinish(_actor);
        if (_isStarting)
            _isDue = true;
        else
            DoBehavior();
    }
}
