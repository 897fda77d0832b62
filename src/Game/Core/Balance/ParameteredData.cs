using System.Globalization;
using Newtonsoft.Json;

namespace Embermoor.Core.Balance;

/// <summary>A definition with any number of named parameters. They are texts in the document; numbers are parsed once.</summary>
public abstract class ParameteredData
{
    [JsonProperty("parameters")]
    private readonly Dictionary<string, string> _parameters = [];

    private readonly Dictionary<string, float> _parsedFloats = [];
    private readonly Dictionary<string, int> _parsedInts = [];

    public bool TryGetParameter(string key, out string? result) => _parameters.TryGetValue(key, out result);

    public string GetStringParam(string key) => _parameters.TryGetValue(key, out var text)
        ? text
        : throw new KeyNotFoundException($"{GetType().Name} does not contain parameter '{key}' in config data");

    public int GetIntParam(string key)
    {
        if (!_parsedInts.TryGetValue(key, out var value))
            _parsedInts[key] = value = int.Parse(GetStringParam(key), NumberStyles.Integer, CultureInfo.InvariantCulture);

        return value;
    }

    /// <summary>The parameter as a number. Accepts thousands separators, as in "1,000.5".</summary>
    public float GetFloatParam(string key)
    {
        if (!_parsedFloats.TryGetValue(key, out var value))
        {
            const NumberStyles style = NumberStyles.Float | NumberStyles.AllowThousands;
            _parsedFloats[key] = value = float.Parse(GetStringParam(key), style, CultureInfo.InvariantCulture);
        }

        return value;
    }

    /// <summary>
    /// The parameter as a number, or the default if the parameter is missing or unreadable. The default is cached, so a later call with
    /// another default still returns the first one.
    /// </summary>
    public float GetFloatParam(string key, float defaultValue)
    {
        if (_parsedFloats.TryGetValue(key, out var value))
            return value;

        var readable = TryGetParameter(key, out var text)
            && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
        return _parsedFloats[key] = readable ? value : defaultValue;
    }

    public bool TryGetBoolParam(string key, out bool result)
    {
        result = false;
        return TryGetParameter(key, out var text) && bool.TryParse(text, out result);
    }
}
