using System.ComponentModel;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using Embermoor.Core.Balance;
using Embermoor.Core.Memory;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Core.Saves;

/// <summary>Keeps each manager's record in a file of its own, named by the hash of the manager's class.</summary>
public sealed partial class PerFileStateProvider : IStateProvider
{
    /// <summary>What a save lacks, or has as null, keeps the value that a new record has.</summary>
    private static readonly JsonSerializerSettings Reading = new()
    {
        ContractResolver = new RequiredMembers(),
        NullValueHandling = NullValueHandling.Ignore,
    };

    // Written in the order of their set-up.
    private readonly Dictionary<Type, IState> _states = [];

    private readonly EventManager _events;
    private readonly OldStateProvider _oldStates;
    private Task _backgroundSave = Task.CompletedTask;
    private Type? _beingWritten;
    private bool _isAsked;
    private bool _isPaused;

    public PerFileStateProvider(EventManager events, MainConfig config)
    {
        _events = events;
        _oldStates = new OldStateProvider(config.LocalEncryptionDisabled, Report);
        if (config.UseServerSave)
            Debug.LogError("There is no server to save on: everything stays on this machine");
    }

    public static string SaveDir => Path.Combine(Folders.Data, "SaveData");

    /// <summary>The last save could not write everything. The next one tries again.</summary>
    public bool IsFailing { get; private set; }

    public void RegisterState<T>(Type type, T state) where T : class, IState => _states[type] = state;

    public bool TryGetState<T>(Type type, [NotNullWhen(true)] out T? state) where T : class, IState
    {
        FinishInterruptedSave();
        var path = GetSavePath(type);
        if (SaveCheatsController.ResetSaveOnStartCheatActivity)
        {
            SafeFile.Delete(path);
            state = null;
            return false;
        }

        if (SaveCheatsController.UseBackupSaveOnStartCheatActivity && SafeFile.Read(GetBackupSavePath(type)) is { } backup)
            SafeFile.Write(path, backup);

        state = SafeFile.Read(path, Deserialize<T>);
        return state != null || TryGetOldState(type, out state);
    }

    public void Save(bool async)
    {
        if (!HasEnoughSpaceForSaving())
            return;

        if (async)
            SaveAsync().Forget();
        else
            SaveNow();
    }

    /// <summary>Ends when everything that had changed by now is written.</summary>
    public Task SaveAsync()
    {
        _isAsked = true;
        if (_backgroundSave.IsCompleted)
            _backgroundSave = SaveInBackground();

        return _backgroundSave;
    }

    /// <summary>Copies every record beside its save, changed or not.</summary>
    public void SaveBackup()
    {
        if (!HasEnoughSpaceForSaving())
            return;

        foreach (var (type, state) in _states)
        {
            try
            {
                SafeFile.Write(GetBackupSavePath(type), Serialize(state));
            }
            catch (Exception error)
            {
                Report($"[PerFile_Backup][Catch] Failed to serialize {type.Name} {error.Message}");
            }
        }
    }

    /// <summary>Holds saves in the background while the application is not in front.</summary>
    public void PauseSaving() => _isPaused = true;

    public void UnpauseSaving() => _isPaused = false;

    private bool TryGetOldState<T>(Type type, [NotNullWhen(true)] out T? state) where T : class, IState
    {
        try
        {
            if (!_oldStates.TryGetState(type, out state))
                return false;

            // So that the next save gives it a file of its own.
            (state as ITrackingState)?.MarkChanged();
            return true;
        }
        catch (Exception error)
        {
            Report($"[PerFile] err from old StateProvider {typeof(T).FullName} {error.Message}");
            state = null;
            return false;
        }
    }

    private bool HasEnoughSpaceForSaving()
    {
        IsFailing = !MemoryManagementController.HasStorageSpaceForStateSave(_events.PushEvent);
        if (!IsFailing)
            return true;

        Debug.LogError("Failed to save, there is not enough space on the disk");
        return false;
    }

    private void SaveNow()
    {
        if (_mustSaveTogether)
        {
            SaveThroughJournal();
            return;
        }

        foreach (var (type, state) in _states)
        {
            // A write under way may still fail, so its record is written once more; the later write wins.
            if (!IsDue(state) && type != _beingWritten)
                continue;

            try
            {
                SafeFile.Write(GetSavePath(type), TakeSnapshot(state));
                _oldStates.OnWritten(type);
            }
            catch (Exception error)
            {
                KeepForNextSave(type, state, error);
            }
        }
    }

    private async Task SaveInBackground()
    {
        while (_isAsked)
        {
            _isAsked = false;
            foreach (var (type, state) in _states.ToArray())
            {
                if (IsDue(state))
                    await WriteInBackground(type, state);
            }
        }
    }

    private async Task WriteInBackground(Type type, IState state)
    {
        do
            await Frame.Next();
        while (_isPaused);

        if (_mustSaveTogether)
        {
            SaveThroughJournal();
            return;
        }

        _beingWritten = type;
        try
        {
            await SafeFile.WriteAsync(GetSavePath(type), TakeSnapshot(state));
            _oldStates.OnWritten(type);
        }
        catch (Exception error)
        {
            KeepForNextSave(type, state, error);
        }

        _beingWritten = null;
    }

    private static bool IsDue(IState state) => state is not IChangeTracking { IsChanged: false };

    /// <summary>Whatever changes from here on belongs to the next save.</summary>
    private static byte[] TakeSnapshot(IState state)
    {
        var bytes = Serialize(state);
        (state as IChangeTracking)?.AcceptChanges();
        return bytes;
    }

    private void KeepForNextSave(Type type, IState state, Exception error)
    {
        IsFailing = true;
        (state as ITrackingState)?.MarkChanged();
        Report($"[PerFile][Catch] Failed to serialize {type.Name} {error.Message}");
    }

    private static byte[] Serialize(IState state) => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(state));

    private T Deserialize<T>(byte[] bytes) where T : class
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(Encoding.UTF8.GetString(bytes), Reading)
                ?? throw new InvalidDataException("The file is empty");
        }
        catch (Exception error)
        {
            Report($"[PerFile][Catch] Failed to deserialize {typeof(T).Name} {error.Message}");
            throw;
        }
    }

    private void Report(string message)
    {
        Debug.LogError(message);
        _events.PushEvent(new SaveDeserializationErrorEvent(message));
    }

    private static string GetSavePath(Type type) => Path.Combine(SaveDir, $"{HashHelper.ComputeHash(type)}.dat");
    private static string GetBackupSavePath(Type type) => Path.Combine(SaveDir, $"{HashHelper.ComputeHash(type)}_backup.dat");
}
