namespace Embermoor.Core.Managers;

/// <summary>Managers are set up from the highest order down. Without it a manager has 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SetupOrder(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Managers tick from the lowest priority up. Without it a manager has 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CoreExecutionPriorityAttribute(int priority) : Attribute
{
    public int Priority { get; } = priority;
}
