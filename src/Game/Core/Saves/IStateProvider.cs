using System.Diagnostics.CodeAnalysis;

namespace Embermoor.Core.Saves;

/// <summary>The save layer as managers see it. Records are kept by the class of their manager.</summary>
public interface IStateProvider
{
    bool TryGetState<T>(Type type, [NotNullWhen(true)] out T? state) where T : class, IState;

    /// <summary>From now on this record is the one written for that manager.</summary>
    void RegisterState<T>(Type type, T state) where T : class, IState;

    /// <summary>Writes what changed: at once, or in the background with one record a frame.</summary>
    void Save(bool async);
}
