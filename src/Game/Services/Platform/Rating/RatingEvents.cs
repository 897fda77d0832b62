namespace Embermoor.Services.Platform.Rating;

public readonly record struct SendProblemFeedbackEvent(int Rate, string FeedbackText) : IEvent;

/// <summary>Stars from 1 to 5, or one of the two codes.</summary>
public readonly record struct RateUsEvent(int Result) : IEvent
{
    public const int ShowLaterCode = -1;
    public const int NeverShowCode = -2;

    public static readonly RateUsEvent ShowLater = new(ShowLaterCode);
    public static readonly RateUsEvent NeverShow = new(NeverShowCode);
}
