namespace Embermoor.Core.Balance;

/// <summary>
/// Builds an object in steps: callers fill the unfinished object from <see cref="GetWorkInstance"/>, and <see cref="CreateInstance"/>
/// returns it as finished.
/// </summary>
public abstract class Builder<T> where T : class
{
    private T? _instance;

    public T GetWorkInstance() => _instance ??= CreateNewInstance();

    /// <summary>
    /// Returns the finished object. With <paramref name="cleanupAfterCreate"/>, the next object starts from scratch, otherwise from a copy
    /// of this one.
    /// </summary>
    public T CreateInstance(bool cleanupAfterCreate)
    {
        var result = GetWorkInstance();
        PrepareInstance(result);
        _instance = cleanupAfterCreate ? null : CreateInstanceCopy(result);
        if (cleanupAfterCreate)
            Cleanup();

        return result;
    }

    protected abstract T CreateNewInstance();
    protected abstract T CreateInstanceCopy(T prototype);
    protected virtual void PrepareInstance(T instance) { }
    protected virtual void Cleanup() { }
}
