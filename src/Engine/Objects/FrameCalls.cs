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

/// <summary>The execution order within one kind of update: lower numbers run first; the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
