using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Resources.Tables;

public interface IGameResource
{
    string Id { get; }
}

/// <summary>
/// Gives the object an id by which it can be spawned: enemies, breakable things, or bars over fighters. Belongs on the template's root.
/// </summary>
public sealed class AssetItem : IdentifiableComponentPoolItem, IGameResource
{
    [Content] private string _actualName = "";
    private string _fallbackId = "";

    /// <summary>The id by which the object is spawned. By default the name of the template's root.</summary>
    public string Id => _actualName.Length > 0 ? _actualName : _actualName = Object.Name;

    protected override string PoolName => _fallbackId.Length > 0 ? _fallbackId : Id;

    /// <summary>Sets the id that was asked for, if this template is a substitute for the one with that id.</summary>
    public void SetFallbackId(string id) => _fallbackId = id;
}
