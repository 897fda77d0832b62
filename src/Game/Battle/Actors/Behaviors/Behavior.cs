using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Behaviors;

/// <summary>Which of an actor's ticks drives a behaviour: late in each frame, or each physics step.</summary>
public enum BehaviorUpdateType { Late, Fixed }

/// <summary>What an enemy, a pet or a patrolman needs so that a <see cref="BehaviorRunner{TActor}"/> can control it.</summary>
public interface IBehaviorActor<TActor> where TActor : class, IBehaviorActor<TActor>
{
    BehaviorData BehaviorData { get; }
    Animator? Animator { get; }

    /// <summary>
    /// The pattern that the actor runs next. Asked for at the start and whenever a pattern has ended. With null the actor stands still.
    /// </summary>
    BehaviorPattern<TActor>? GetNextPattern();
}

/// <summary>
/// One step of an actor's pattern, such as a walk or an attack. Many actors use the asset at the same time, so each one's state is in its
/// <see cref="BehaviorData"/>. A behaviour ends by invoking the callback once, and doesn't touch the actor after that.
/// </summary>
public abstract class Behavior<TActor> : Asset where TActor : class, IBehaviorActor<TActor>
{
    public AnimatorParameter[] StartAnimatorParameters { get; set; } = [];
    public AnimatorParameter[] FinishAnimatorParameters { get; set; } = [];

    public abstract BehaviorUpdateType Type { get; }

    /// <summary>Whether the behaviour needs to know which ground can be walked on. Nothing reads this at present.</summary>
    public virtual bool IsUseNavigation => false;

    public virtual void OnStart(Action callback, TActor actor, IProjectileDamageApplier damageApplier)
    {
        actor.BehaviorData.IsPlaying = true;
        SetupAnimations(actor, StartAnimatorParameters);
    }

    public abstract void OnUpdate(Action callback, TActor actor);

    /// <summary>Called when the behaviour has ended, and also when the actor is stopped in the middle of it.</summary>
    public virtual void OnFinish(TActor actor)
    {
        actor.BehaviorData.IsPlaying = false;
        SetupAnimations(actor, FinishAnimatorParameters);
    }

    public virtual void OnPause(TActor actor)
    {
        actor.BehaviorData.IsPlaying = false;
        actor.BehaviorData.ResetVelocity();
        actor.Animator?.Speed = 0;
    }

    public virtual void OnResume(TActor actor)
    {
        actor.BehaviorData.IsPlaying = true;
        actor.Animator?.Speed = 1;
    }

    protected static void SetupAnimations(TActor actor, AnimatorParameter[] parameters)
    {
        if (actor.Animator is not { } animator)
            return;

        foreach (var parameter in parameters)
            parameter.ApplyTo(animator);
    }
}

/// <summary>A list of behaviours that an actor runs one after another.</summary>
public abstract class BehaviorPattern<TActor> : Asset where TActor : class, IBehaviorActor<TActor>
{
    public abstract int BehaviorsCount { get; }

    public abstract Behavior<TActor> GetBehavior(int index);
}

/// <summary>
/// Base class of the patterns for one type of actor, such as enemies. Such a pattern can contain every behaviour that derives from
/// <typeparamref name="TBehavior"/>.
/// </summary>
public abstract class BehaviorPattern<TActor, TBehavior> : BehaviorPattern<TActor>
    where TActor : class, IBehaviorActor<TActor> where TBehavior : Behavior<TActor>
{
    public List<TBehavior> AllBehaviors { get; set; } = [];
    public override int BehaviorsCount => AllBehaviors.Count;
    public bool IsUseNavigation => AllBehaviors.Exists(behavior => behavior.IsUseNavigation);

    public override TBehavior GetBehavior(int index) => index >= 0 && index < AllBehaviors.Count
        ? AllBehaviors[index] ?? throw new InvalidOperationException($"{Name} behavior can't be null")
        : throw new ArgumentOutOfRangeException(nameof(index), $"{Name} behavior index {index} out of range");
}
