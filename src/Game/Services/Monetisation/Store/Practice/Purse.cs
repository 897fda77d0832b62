namespace Embermoor.Services.Monetisation.Store.Practice;

/// <summary>The marks that the practice store is paid with, as they were counted on one day.</summary>
public sealed record Purse(int Marks, long Day)
{
    public const int StartMarks = 10;
    public const int MarksPerDay = 3;
    public const int Capacity = 20;

    private static readonly Timestamp DayLength = Timestamp.FromHours(24);

    /// <summary>Days turn at 04:00 UTC.</summary>
    private static readonly Timestamp DayStart = Timestamp.FromHours(4);

    public static Purse New(Timestamp now) => new(StartMarks, DayOf(now));

    /// <summary>It can have been counted tomorrow, or moving the clock to and fro over the day's turn would fill it.</summary>
    public Purse Limit(TimeTool time) => this with { Day = DayOf(time.Limit(StartOf(Day), DayLength)) };

    /// <summary>With what has come in since. A clock that was set back earns no day twice.</summary>
    public Purse At(Timestamp now)
    {
        var days = DayOf(now) - Day;
        return days <= 0 ? this : new Purse((int)Math.Min(Capacity, Marks + days * MarksPerDay), Day + days);
    }

    /// <summary>When it will hold a price that it lacks now. Null if it never can.</summary>
    public Timestamp? WhenEnoughFor(int price)
    {
        var days = (price - Marks + MarksPerDay - 1) / MarksPerDay;
        return price > Capacity ? null : StartOf(Day + days);
    }

    private static Timestamp StartOf(long day) => new Timestamp(day * DayLength.Value) + DayStart;
    private static long DayOf(Timestamp time) => (time - DayStart).Value / DayLength.Value;
}
