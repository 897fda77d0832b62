namespace Embermoor.Engine;

/// <summary>
/// On a private field: content may set it, under its name without the underscore. On a class or record that is neither
/// a component nor an asset: content may write it as an element.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ContentAttribute : Attribute
{
    /// <summary>The load stops when it is missing.</summary>
    public bool Required { get; init; }

    /// <summary>On a public member that is run-time state, not a setting: markup can't set it, and it is not copied.</summary>
    public bool ByCodeOnly { get; init; }

    /// <summary>On a component: its fields may be written on a component of that class, which puts this one beside it.</summary>
    public Type? Extends { get; init; }
}
