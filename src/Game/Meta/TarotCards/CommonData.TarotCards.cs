using Embermoor.Meta.TarotCards;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required IReadOnlyList<TaroUpgradeData> TaroUpgradeData { get; init; }
}
