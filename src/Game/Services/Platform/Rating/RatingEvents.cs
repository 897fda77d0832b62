namespace Embermoor.Services.Platform.Rating;

public readonly record struct SendProblemFeedbackEvent(int Rate, string FeedbackText) : IEvent;

/// <summary>The player's answer to the rating prompt: 1 to 5 stars, or one of the codes for "later" and "never".</summary>
public readonly record struct RateUsEvent(int Result) : IEvent
{
    public const int ShowLaterCode = -1;
    public const int NeverShowCode = -2;

    public static readonly RateUsEvent ShowLater = new(ShowLaterCode);
    public static readonly RateUsEvent NeverShow = new(NeverShowCode);
}
