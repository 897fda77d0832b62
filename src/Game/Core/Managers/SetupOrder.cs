namespace Embermoor.Core.Managers;

/// <summary>
/// Managers are set up from the highest order down, so one whose set-up reads another's state takes a lower number than that one.
/// <list type="bullet">
/// <item>10000: analytics, which only listens.</item>
/// <item>9997 to 9999: what everything else asks for: the chapter, the account, the catalogue of items.</item>
/// <item>9989 to 9992: what the hero owns: talents and bought stats, the inventory, then heroes, then what they wear.</item>
/// <item>Below 9989: managers that add or check items during their set-up, such as the starting gear at 9900.</item>
/// <item>0, without the attribute: all others, in the order of <see cref="ManagerOrder"/>.</item>
/// </list>
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SetupOrder(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>
/// Sets when a manager is updated within a frame: the lowest priority comes first. Without this attribute, a manager has priority 0.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CoreExecutionPriorityAttribute(int priority) : Attribute
{
    public int Priority { get; } = priority;
}
