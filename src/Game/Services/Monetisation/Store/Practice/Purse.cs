namespace Embermoor.Services.Monetisation.Store.Practice;

/// <summary>
/// The player's marks, the free currency of the practice store. New marks come in every day. <c>Day</c> is the day up to which they were
/// counted, in days since 1970.
/// </summary>
public sealed record Purse(int Marks, long Day)
{
    public const int StartMarks = 10;
    public const int MarksPerDay = 3;
    public const int Capacity = 20;

    private static readonly Timestamp DayLength = Timestamp.FromHours(24);

    /// <summary>The time of day at which the next marks come in: 04:00 UTC.</summary>
    private static readonly Timestamp DayStart = Timestamp.FromHours(4);

    public static Purse New(Timestamp now) => new(StartMarks, DayOf(now));

    /// <summary>
    /// Corrects the day of the last count if it is later than tomorrow, as after a wrong clock. Tomorrow is allowed, or a player could move
    /// the clock to and fro over the start of a day to fill the purse.
    /// </summary>
    public Purse Limit(TimeTool time) => this with { Day = DayOf(time.Limit(StartOf(Day), DayLength)) };

    /// <summary>
    /// The purse with the marks that have come in since the last count. A clock that was set back doesn't earn a day twice.
    /// </summary>
    public Purse At(Timestamp now)
    {
        var days = DayOf(now) - Day;
        return days <= 0 ? this : new Purse((int)Math.Min(Capacity, Marks + days * MarksPerDay), Day + days);
    }

    /// <summary>The time when the purse will hold enough for a price that is too high now. Null if it can't hold that many.</summary>
    public Timestamp? WhenEnoughFor(int price)
    {
        var days = (price - Marks + MarksPerDay - 1) / MarksPerDay;
        return price > Capacity ? null : StartOf(Day + days);
    }

    private static Timestamp StartOf(long day) => new Timestamp(day * DayLength.Value) + DayStart;
    private static long DayOf(Timestamp time) => (time - DayStart).Value / DayLength.Value;
}
