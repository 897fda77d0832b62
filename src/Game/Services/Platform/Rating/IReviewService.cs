namespace Embermoor.Services.Platform.Rating;

/// <summary>A store's own review form. Each step ends with the name of its error, or with null.</summary>
public interface IReviewService
{
    Task<string?> RequestReviewFlow();

    /// <summary>Shows the form. The task completes when the player has closed it.</summary>
    Task<string?> LaunchReviewFlow();
}

/// <summary>No store sells the desktop game, so there is no form to show.</summary>
public sealed class NoReviewService : IReviewService
{
    public Task<string?> RequestReviewFlow() => Task.FromResult<string?>(null);
    public Task<string?> LaunchReviewFlow() => Task.FromResult<string?>(null);
}
