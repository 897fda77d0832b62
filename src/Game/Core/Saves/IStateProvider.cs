using System.Diagnostics.CodeAnalysis;

namespace Embermoor.Core.Saves;

/// <summary>The save layer as managers see it. Records are kept by the class of their manager.</summary>
public interface IStateProvider
{
    bool TryGetState<T>(Type type, [NotNullWhen(true)] out T? state) where T : class, IState;

    /// <summary>Sets the record that is saved for a manager from now on.</summary>
    void RegisterState<T>(Type type, T state) where T : class, IState;

    /// <summary>Writes all records that have changed: at once, or in the background with one record per frame.</summary>
    void Save(bool async);

    /// <summary>Makes a change that spans several records and saves it at once. After a crash all of it is there, or none.</summary>
    /// <returns>False if it could not be written. The next save tries again.</returns>
    bool SaveTogether(Action change);

    /// <summary>Makes the next write save all changed records as one unit, even if a save is already in progress.</summary>
    void KeepChangesTogether();
}
