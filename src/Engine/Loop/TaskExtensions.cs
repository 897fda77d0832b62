namespace Embermoor.Engine;

public static class TaskExtensions
{
    /// <summary>Fire and forget: a failure is logged, a cancellation is ignored.</summary>
    public static async void Forget(this Task task, object? about = null)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            Log.Exception(error, about);
        }
    }

    public static void Forget(this ValueTask task, object? about = null)
    {
        if (task.IsCompletedSuccessfully)
            task.GetAwaiter().GetResult();
        else
            task.AsTask().Forget(about);
    }

    public static void Forget<T>(this ValueTask<T> task, object? about = null)
    {
        if (task.IsCompletedSuccessfully)
            _ = task.Result;
        else
            task.AsTask().Forget(about);
    }
}
