using Embermoor.Meta.Engineer;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required EngineerData EngineerData { get; init; }
}
