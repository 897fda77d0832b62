using Embermoor.Battle.Logic.ActiveEffects;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required EntityLookup<ActiveEffectData> ActiveEffects { get; init; }
}
