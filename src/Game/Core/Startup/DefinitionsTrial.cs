using System.Diagnostics.CodeAnalysis;
using Microsoft.Extensions.DependencyInjection;

namespace Embermoor.Core.Startup;

/// <summary>
/// Tries downloaded definitions on a throwaway set of managers, with the player's saves but without writing them.
/// A failure half way then leaves no subscribers on the real bus and no half-migrated state on the disk.
/// </summary>
internal static class DefinitionsTrial
{
    /// <param name="start">What has to work once the managers are set up.</param>
    public static async Task<bool> PassesAsync(CoreLogicSettings settings, IServiceCollection services, Func<CoreLogicManager, Task> start)
    {
        try
        {
            var isolated = settings with { EventManager = new EventManager(), StateProvider = new ReadOnlySaves(settings.StateProvider) };
            using var logic = new CoreLogicManager(isolated, services);
            if (logic.FailedToGetManagerServices)
                throw new InvalidDataException("The managers can't be created.");

            logic.SetupManagers();
            await start(logic);
            return true;
        }
        catch (Exception error)
        {
            Debug.LogError($"The built-in definitions take over from the downloaded ones: {error}");
            return false;
        }
    }

    private sealed class ReadOnlySaves(IStateProvider saves) : IStateProvider
    {
        public bool TryGetState<T>(Type type, [NotNullWhen(true)] out T? state) where T : class, IState =>
            saves.TryGetState(type, out state);

        public void RegisterState<T>(Type type, T state) where T : class, IState { }
        public void Save(bool async) { }
        public void KeepChangesTogether() { }

        public bool SaveTogether(Action change)
        {
            change();
            return false;
        }
    }
}
