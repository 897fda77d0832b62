using System.Diagnostics.CodeAnalysis;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>What each hero looks like in each skin.</summary>
public sealed class CharacterAssetsContainer : Asset
{
    public List<CharacterAsset> Assets { get; set; } = [];

    /// <summary>Finds the template of a hero in a skin. The skins of a hero may be spread over several entries.</summary>
    public bool TryGetPlayerPrefab(string heroId, string skinId, [NotNullWhen(true)] out PlayerController? player)
    {
        player = Assets.Where(asset => asset.Id == heroId)
            .SelectMany(asset => asset.CharacterSkins).FirstOrDefault(skin => skin.Id == skinId)?.Prefab;
        return player != null;
    }

    /// <summary>Any skin of that hero, or else the first hero there is.</summary>
    public PlayerController GetFallback(string heroId) =>
        (Assets.Find(asset => asset.Id == heroId && asset.CharacterSkins.Count > 0) ?? Assets[0]).CharacterSkins[0].Prefab;
}

[Content]
public sealed class CharacterAsset
{
    public string Id { get; set; } = "";
    public List<CharacterSkin> CharacterSkins { get; set; } = [];
}

[Content]
public sealed class CharacterSkin
{
    public string Id { get; set; } = "";
    [Content(Required = true)] public PlayerController Prefab { get; set; } = null!;
}
