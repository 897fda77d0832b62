using Embermoor.Engine;

namespace Embermoor.Resources.Spawning;

/// <summary>The substitutes for enemies whose templates couldn't be downloaded.</summary>
public sealed class FallbackSpawnsConfig : Asset
{
    [Content] private List<FallbackSpawnAssetInfo> _fallbackSpawns = [];

    public Template? GetFallbackPrefabById(string id)
    {
        if (_fallbackSpawns.Find(spawn => spawn.BundledSpawnId == id) is { } found)
            return found.FallbackPrefab;

        Debug.LogError($"Failed to get Fallback Prefab for: {id}");
        return null;
    }
}

[Content]
public sealed class FallbackSpawnAssetInfo
{
    public string BundledSpawnId { get; set; } = "";
    public Template? FallbackPrefab { get; set; }
}
