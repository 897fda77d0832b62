namespace Embermoor.Engine;

/// <summary>Something that can be destroyed while others still refer to it.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class DestroyableExtensions
{
    /// <summary>False for null and for destroyed objects. Use this, never <c>is null</c>, for anything that can be destroyed.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this IDestroyable? thing) =>
        thing is { IsDestroyed: false };
}
