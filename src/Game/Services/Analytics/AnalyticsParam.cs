using System.Globalization;

namespace Embermoor.Services.Analytics;

/// <summary>One parameter of an analytics event. Every value is text; the constructors decide its form.</summary>
/// <param name="LeaveAsString">The value is text by nature, even where it looks like a number.</param>
public readonly record struct AnalyticsParam(string Key, string? Value, bool LeaveAsString = false)
{
    public AnalyticsParam(string key, bool value) : this(key, value ? "1" : "0") { }
    public AnalyticsParam(string key, int value) : this(key, value.ToString(CultureInfo.InvariantCulture)) { }
    public AnalyticsParam(string key, double value) : this(key, value.ToString("G15", CultureInfo.InvariantCulture)) { }

    /// <summary>Formats the number with 7 digits. 64-bit integers use this constructor too, so 12345678 becomes 1.234568E+07.</summary>
    public AnalyticsParam(string key, float value) : this(key, value.ToString("G7", CultureInfo.InvariantCulture)) { }
}
