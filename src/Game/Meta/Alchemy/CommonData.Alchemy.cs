using Embermoor.Meta.Alchemy;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required EntityLookup<AlchemyRecipesData> AlchemyRecipesData { get; init; }
    public required EntityLookup<AlchemyMaterialsData> AlchemyMaterialsData { get; init; }
    public required IReadOnlyList<AlchemyStationsData> AlchemyStationsData { get; init; }
    public required IReadOnlyList<AlchemyStationsLimitData> AlchemyStationsLimitData { get; init; }
}
