using System.Globalization;
using Newtonsoft.Json;

namespace Embermoor.Core.Clocks;

/// <summary>A point in time, in milliseconds since 1970 in UTC, or a duration in milliseconds.</summary>
[method: JsonConstructor]
public readonly record struct Timestamp([property: JsonProperty("value")] long Value) : IComparable<Timestamp>
{
    /// <summary>A point in time that is never reached.</summary>
    public static readonly Timestamp EndOfTime = new(long.MaxValue);

    public static Timestamp FromSeconds(long seconds) => new(seconds * 1000);
    public static Timestamp FromHours(long hours) => new(hours * 3_600_000);

    public Timestamp AddSeconds(double seconds) => new((long)(Value + seconds * 1000));
    public DateTime ToDateTime() => DateTime.UnixEpoch.AddMilliseconds(Value);

    public int CompareTo(Timestamp other) => Value.CompareTo(other.Value);
    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);

    public static explicit operator Timestamp(long value) => new(value);
    public static explicit operator long(Timestamp time) => time.Value;
    public static Timestamp operator +(Timestamp a, Timestamp b) => new(a.Value + b.Value);
    public static Timestamp operator -(Timestamp a, Timestamp b) => new(a.Value - b.Value);
    public static bool operator <(Timestamp a, Timestamp b) => a.Value < b.Value;
    public static bool operator <=(Timestamp a, Timestamp b) => a.Value <= b.Value;
    public static bool operator >(Timestamp a, Timestamp b) => a.Value > b.Value;
    public static bool operator >=(Timestamp a, Timestamp b) => a.Value >= b.Value;
}

public static class DateTimeExtensions
{
    /// <summary>Converts a date to a timestamp. A date without a time zone counts as local time.</summary>
    public static Timestamp ToTimestamp(this DateTime date) =>
        new((long)(date.ToUniversalTime() - DateTime.UnixEpoch).TotalMilliseconds);
}
