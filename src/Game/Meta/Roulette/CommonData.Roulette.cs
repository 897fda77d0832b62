using Embermoor.Meta.Roulette;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required RouletteCommonData RouletteCommonData { get; init; }
    public required IReadOnlyList<RouletteRewardData> RouletteRewardData { get; init; }
}
