using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Resources.Tables;

public interface IGameResource
{
    string Id { get; }
}

/// <summary>On the root of everything that is spawned by its id: enemies, world bars, breakable things.</summary>
public sealed class AssetItem : IdentifiableComponentPoolItem, IGameResource
{
    [Content] private string _actualName = "";
    private string _fallbackId = "";

    /// <summary>The template's own name unless it says otherwise.</summary>
    public string Id => _actualName.Length > 0 ? _actualName : _actualName = Object.Name;

    protected override string PoolName => _fallbackId.Length > 0 ? _fallbackId : Id;

    /// <summary>Sets the id that was asked for, if this template is a substitute for the one with that id.</summary>
    public void SetFallbackId(string id) => _fallbackId = id;
}
