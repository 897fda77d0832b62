using Embermoor.Core.Balance;
using Embermoor.Core.Startup;

namespace Embermoor.Battle.Logic.Enemies;

/// <summary>The resistances and weaknesses of all enemies with a certain tag.</summary>
[SheetPageRef("MobsTags")]
public sealed class MobsTagsData
{
    [SheetColumnName("tag")] public required string Tag { get; init; }
    [SheetColumnName("resistance")] public IReadOnlyDictionary<string, float> Resistance { get; init; } = new Dictionary<string, float>();
    [SheetColumnName("weakness")] public IReadOnlyDictionary<string, float> Weakness { get; init; } = new Dictionary<string, float>();
}

public sealed class MobsResistancesManager(IStateProvider state, ILog log, EventManager eventManager, CommonData definitions)
    : Manager(state, log, eventManager)
{
    public MobsTagsData? GetData(string tag) => definitions.MobsTagsData.FirstOrDefault(data => data.Tag == tag);

    public MobsResistsParams GetResistances(IEnumerable<string> tags)
    {
        var (resistance, weakness) = (new Dictionary<string, float>(), new Dictionary<string, float>());
        foreach (var data in tags.Select(GetData).OfType<MobsTagsData>())
        {
            Merge(resistance, data.Resistance);
            Merge(weakness, data.Weakness);
        }

        return new MobsResistsParams(resistance, weakness);
    }

    private static void Merge(Dictionary<string, float> into, IReadOnlyDictionary<string, float> added)
    {
        foreach (var (key, value) in added)
            into[key] = value;
    }
}
