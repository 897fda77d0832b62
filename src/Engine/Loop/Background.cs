namespace Embermoor.Engine;

/// <summary>Runs slow work off the main thread.</summary>
internal static class Background
{
    public static bool IsSimulated => Runtime.IsRunning && Runtime.Current.IsSimulated;

    /// <summary>Where time is simulated it lasts one frame, however busy the machine is, so that a game can be repeated.</summary>
    public static async Task<T> Run<T>(Func<T> work)
    {
        if (!IsSimulated)
            return await Task.Run(work);

        await Frame.Next();
        return work();
    }

    public static Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>Like <see cref="Run(Action)"/>, for asynchronous work that nobody awaits. The work must not need the main thread.</summary>
    public static void Start(Func<Task> work) => (IsSimulated ? Run(() => Task.Run(work).Wait()) : Task.Run(work)).Forget();
}
