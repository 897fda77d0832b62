using Embermoor.Meta.Talents;

namespace Embermoor.Core.Balance;

public sealed partial class CommonData
{
    public required IReadOnlyList<TalentCommonData> Talents { get; init; }
    public required IReadOnlyList<TalentProgressionData> TalentsProgression { get; init; }
}
