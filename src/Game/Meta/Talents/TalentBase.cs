namespace Embermoor.Meta.Talents;

/// <summary>One talent: its levels, and how it is shown.</summary>
/// <param name="keys">The parameters of its levels.</param>
/// <param name="textKey">The texts' key, whose endings tell them apart.</param>
/// <param name="format">How a value is written.</param>
/// <param name="showOnUpgradeScreen">Whether old and new value are shown when it rises.</param>
public abstract class TalentBase(
    TalentType type, string textKey, string[] keys, string format = "+{0}", bool showOnUpgradeScreen = true, string? nameKey = null)
{
    private readonly SortedDictionary<int, TalentCommonData> _levels = [];

    public TalentType Type { get; } = type;
    public IReadOnlyList<string> Keys { get; } = keys;
    public string LocalizationKeyName { get; } = nameKey ?? textKey;
    public string LocalizationKeyInfo { get; } = textKey + "_info";
    public string LocalizationKeyInfoUpgrade { get; } = textKey + "_info_upgrade";
    public string StringFormat { get; } = format;
    public bool ShowOnUpgradeScreen { get; } = showOnUpgradeScreen;

    public int MinLevel => _levels.Keys.First();
    public int MaxLevel => _levels.Keys.Last();

    /// <summary>False for one that the definitions switch off.</summary>
    public bool IsEnabled => _levels.Values.Any(level => level.Enable);

    public void AddData(TalentCommonData data) => _levels.Add(data.Level, data);
    public TalentCommonData? GetData(int level) => _levels.GetValueOrDefault(level);

    /// <summary>Its first parameter as the player reads it: "+4%".</summary>
    public virtual string FormatValue(int level) => string.Format(StringFormat, GetParam(level, 0));

    /// <summary>0 where there is no such level or parameter.</summary>
    public float GetParam(int level, int keyIndex) =>
        keyIndex < Keys.Count && GetData(level) is { } data ? data.GetFloatParam(Keys[keyIndex]) : 0;
}
