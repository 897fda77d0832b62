namespace Embermoor.Core.Startup;

/// <summary>One awaitable step of the start-up.</summary>
public abstract class GameTask<TResult>
{
    public abstract Task<TResult> RunAsync();
}
