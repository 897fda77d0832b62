using Embermoor.Meta.FortuneTeller;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required FortuneTellerData FortuneTeller { get; init; }
}
