using Embermoor.Core.Balance;
using Embermoor.Meta.Shop;
using Newtonsoft.Json;

namespace Embermoor.Meta.Heroes;

/// <summary>A skin of a hero. Its id is also the name of the portrait.</summary>
[SheetPageRef("Skins")]
public sealed class SkinData : StoreEntity
{
    [SheetColumnName("Name")] public required string NameKey { get; init; }
    [SheetColumnName("Description")] public string DescriptionKey { get; init; } = "";
    [SheetColumnName("Target HeroId")] public required string TargetHeroId { get; init; }

    public override bool IsLasting => true;
    public override string TitleKey => NameKey;
    public override string PictureName => $"portrait-{ID.Replace('_', '-')}";
}

public sealed class SkinsCommonData : IDefinition
{
    private Dictionary<string, List<string>>? _skinsByHeroId;

    [JsonProperty("skins")]
    public required EntityLookup<SkinData> HeroesSkins { get; init; }

    [JsonIgnore]
    public IReadOnlyDictionary<string, List<string>> SkinsByHeroId => _skinsByHeroId ??= HeroesSkins
        .GroupBy(skin => skin.TargetHeroId)
        .ToDictionary(skins => skins.Key, skins => skins.Select(skin => skin.ID).ToList());
}
