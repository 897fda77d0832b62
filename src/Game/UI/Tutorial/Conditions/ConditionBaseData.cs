using Embermoor.Engine;
using Microsoft.Extensions.DependencyInjection;

namespace Embermoor.UI.Tutorial.Conditions;

/// <summary>A condition of a tutorial step. It has no state of its own, so there is no separate runtime object.</summary>
[Content]
public abstract class ConditionBaseData
{
    /// <summary>True if the condition has no settings. Such a condition is skipped.</summary>
    public virtual bool IsNullOrEmpty => false;

    public abstract bool CheckCondition(ConditionContext context);
}

/// <summary>Gives conditions access to the facts that the tutorial has collected, and to all managers.</summary>
public sealed class ConditionContext(TutorialManager tutorial, IServiceProvider services)
{
    public TutorialManager Tutorial => tutorial;

    public T Get<T>() where T : notnull => services.GetRequiredService<T>();
}
