namespace Embermoor.Engine;

/// <summary>Called in every physics step, before bodies move.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}

/// <summary>Called in every frame.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Called in every frame after timers, tweens and animators.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>Among the components of one per-frame call the smaller number comes first; 0 if absent.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
