namespace Embermoor.Engine;

/// <summary>Runs slow work off the main thread.</summary>
internal static class Background
{
    /// <summary>Where time is simulated it lasts one frame, however busy the machine is, so that a game can be repeated.</summary>
    public static async Task<T> Run<T>(Func<T> work)
    {
        if (!Runtime.IsRunning || !Runtime.Current.IsSimulated)
            return await Task.Run(work);

        await Frame.Next();
        return work();
    }

    public static Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });
}
