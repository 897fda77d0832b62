namespace Embermoor.Services.Analytics.Catalogue;

/// <summary>Adds parameters to an analytics event, in one chain of calls.</summary>
internal readonly struct ParamWriter(List<AnalyticsParam> list)
{
    public ParamWriter Add(string key, string? value, bool leaveAsString = false) => Add(new AnalyticsParam(key, value, leaveAsString));
    public ParamWriter Add(string key, bool value) => Add(new AnalyticsParam(key, value));
    public ParamWriter Add(string key, int value) => Add(new AnalyticsParam(key, value));
    public ParamWriter Add(string key, float value) => Add(new AnalyticsParam(key, value));
    public ParamWriter Add(string key, double value) => Add(new AnalyticsParam(key, value));
    public ParamWriter Add<T>(string key, T value) where T : struct, Enum => Add(key, Enum.GetName(value) ?? value.ToString());

    /// <summary>Adds one parameter per value, with the keys prefix_1, prefix_2 and so on.</summary>
    public ParamWriter AddNumbered(string prefix, IEnumerable<string>? values)
    {
        foreach (var (index, value) in (values ?? []).Index())
            Add($"{prefix}_{index + 1}", value);

        return this;
    }

    private ParamWriter Add(AnalyticsParam param)
    {
        list.Add(param);
        return this;
    }
}
