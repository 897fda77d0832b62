using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Services.Platform.Rating;

/// <summary>Runs the store's review flow. The game is paused meanwhile, so a service that stays silent counts as failed.</summary>
public sealed class InAppRateUsController : SceneSingleton<InAppRateUsController>
{
    private const double RequestTimeout = 10, LaunchTimeout = 180;

    [Content(ByCodeOnly = true)]
    public IReviewService Service { get; set; } = new NoReviewService();

    /// <param name="callback">Called once, in a later frame, however the flow ends.</param>
    public void RequestReviews(Action? callback) => RequestReviewsCoroutine(callback).Forget(this);

    public async Task RequestReviewsCoroutine(Action? callback)
    {
        await Frame.Next(UntilDestroyed);
        if (await RunStep(Service.RequestReviewFlow, RequestTimeout) is { } requestError)
            Debug.LogError($"Failed to request review flow: {requestError}");
        else if (await RunStep(Service.LaunchReviewFlow, LaunchTimeout) is { } launchError)
            Debug.LogError($"Failed to launch review flow: {launchError}");

        callback?.Invoke();
    }

    private async Task<string?> RunStep(Func<Task<string?>> start, double timeout)
    {
        try
        {
            var (step, end) = (start(), Clock.Real.Seconds + timeout);
            await Frame.Until(() => step.IsCompleted || Clock.Real.Seconds >= end, UntilDestroyed);
            return step.IsCompleted ? await step : "Timeout";
        }
        catch (Exception error) when (!IsDestroyed)
        {
            return error.Message;
        }
    }
}
