namespace Playtest;

/// <summary>What the command line asks of the bot.</summary>
internal sealed record PlayOptions
{
    /// <summary>A game that takes longer has failed.</summary>
    private const double LongestGame = 25 * 60, LongestTutorial = 3 * 60;

    public int Seed { get; set; } = 1;
    public PlayStyle Style { get; set; }
    public HeadStart HeadStart { get; set; } = new();
    public bool IsToTheEnd { get; set; }
    public bool IsThrifty { get; set; }
    public bool TellsStory { get; set; }
    public string? ScreenshotFolder { get; set; }
    public string? SavesFolder { get; set; }
    public double? GivenMinutes { get; set; }
    public double? GivenSitting { get; set; }

    public bool IsThroughTutorial => Style == PlayStyle.Newcomer && GivenMinutes == null && !IsToTheEnd;
    public double Minutes => GivenMinutes ?? (IsToTheEnd ? LongestGame : IsThroughTutorial ? LongestTutorial : 10);
    public double MinutesPerSitting => GivenSitting ?? (IsToTheEnd || IsThroughTutorial ? 60 : 2);

    /// <summary>Seeds start on different days of the month and of the week, so that they meet the events at different levels.</summary>
    public DateTimeOffset Start => new DateTimeOffset(2026, 1, 1, 18, 0, 0, TimeSpan.Zero).AddDays(Math.Abs(Seed - 1) * 6 % 31);

    /// <summary>To the end the bot plays once a day, a little later each time. Otherwise it plays twice a day.</summary>
    public TimeSpan BreakAfter(int sitting) => TimeSpan.FromHours(IsToTheEnd ? 23.1 : sitting % 2 == 0 ? 4 : 20);
}
