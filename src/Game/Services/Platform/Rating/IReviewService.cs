namespace Embermoor.Services.Platform.Rating;

/// <summary>A store's own review form. Each step ends with the name of its error, or with null.</summary>
public interface IReviewService
{
    Task<string?> RequestReviewFlow();

    /// <summary>Shows the form. The task completes when the player has closed it.</summary>
    Task<string?> LaunchReviewFlow();
}

/// <summary>Never shows a review form, since no store sells the desktop game.</summary>
public sealed class NoReviewService : IReviewService
{
    public Task<string?> RequestReviewFlow() => Task.FromResult<string?>(null);
    public Task<string?> LaunchReviewFlow() => Task.FromResult<string?>(null);
}
