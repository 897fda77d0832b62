using Embermoor.Engine;
using Microsoft.Extensions.DependencyInjection;

namespace Embermoor.UI.Tutorial.Conditions;

/// <summary>One question about the game. It keeps no state, so the record answers it itself.</summary>
[Content]
public abstract class ConditionBaseData
{
    /// <summary>It isn't filled in, and is skipped.</summary>
    public virtual bool IsNullOrEmpty => false;

    public abstract bool CheckCondition(ConditionContext context);
}

/// <summary>What conditions may ask: the tutorial's facts, and any manager.</summary>
public sealed class ConditionContext(TutorialManager tutorial, IServiceProvider services)
{
    public TutorialManager Tutorial => tutorial;

    public T Get<T>() where T : notnull => services.GetRequiredService<T>();
}
