namespace Embermoor.Battle.Logic.LuckyWheel;

public sealed class LuckyWheelSystemState
{
    /// <summary>The wheel that was not turned yet: for each slot its reward type with its parameters, as "type:small;count:10;".</summary>
    public List<Dictionary<string, string>>? LastGeneratedAbilities { get; set; }
    public int WinIndex { get; set; }

    /// <summary>A wheel was turned in this run.</summary>
    public bool IsAplied { get; set; }
    public int Stage { get; set; }

    internal static Dictionary<string, string> Write(RewardItemBase item) => new()
    {
        [item.RewardType.ToString()] = string.Concat(item.Parameters.Select(parameter => $"{parameter.Key}:{parameter.Value};")),
    };

    internal static (RewardType Type, IReadOnlyDictionary<string, string> Parameters) Read(Dictionary<string, string> slot)
    {
        var (type, text) = slot.Single();
        var parameters = text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(parameter => parameter.Split(':'));
        return (Enum.Parse<RewardType>(type), parameters.ToDictionary(parameter => parameter[0], parameter => parameter[1]));
    }
}
