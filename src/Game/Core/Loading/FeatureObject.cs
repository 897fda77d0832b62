using Embermoor.Engine;

namespace Embermoor.Core.Loading;

/// <summary>A template that a feature adds to a shared scene, without editing that scene's file.</summary>
public abstract class FeatureObject : Asset
{
    [Content(Required = true)] public Template Template { get; set; } = null!;

    /// <summary>Sort order among the objects that features add to the same place, lowest first.</summary>
    public int Order { get; set; }

    public static IEnumerable<T> All<T>() where T : FeatureObject => Content.Names<T>()
        .Select(name => Content.Load<T>(name)!)
        .OrderBy(feature => feature.Order)
        .ThenBy(feature => feature.Name, StringComparer.Ordinal);
}
