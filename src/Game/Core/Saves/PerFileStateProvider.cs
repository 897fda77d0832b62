using System.ComponentModel;
using System.Text;
using Embermoor.Core.Memory;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Core.Saves;

/// <summary>Keeps each manager's record in a file of its own, named by the hash of the manager's class.</summary>
public sealed partial class PerFileStateProvider : IStateProvider
{
    // The records by manager, saved in the order in which the managers were set up.
    private readonly Dictionary<Type, IState> _states = [];

    /// <summary>
    /// Serialized records that still have to be written, by file name. What one save can't write, the next one tries again.
    /// </summary>
    private readonly Dictionary<string, string> _pending = [];

    /// <summary>The text that each file holds, so that unchanged records are not written again.</summary>
    private readonly Dictionary<string, string> _written = [];

    private readonly EventManager _events;
    private readonly OldStateProvider _oldStates;
    private Task _backgroundSave = Task.CompletedTask;
    private bool _isAsked;
    private bool _isPaused;

    /// <summary>The latest save was refused, whatever an earlier one may still be writing.</summary>
    private bool _isDiskFull;

    /// <summary>A write has failed, and not everything has been written since. What was bought meanwhile is pending, too.</summary>
    private bool _hasFailed;

    public PerFileStateProvider(EventManager events, MainConfig config)
    {
        _events = events;
        _oldStates = new OldStateProvider(config.LocalEncryptionDisabled, Report);
        if (config.UseServerSave)
            Debug.LogError("There is no server to save on: everything stays on this machine");
    }

    /// <summary>Writes a file, at once or in the background.</summary>
    private delegate Task WriteFile(string path, byte[] bytes);

    public static string SaveDir => Path.Combine(Folders.Data, "SaveData");

    /// <summary>The name of a manager's save file, within <see cref="SaveDir"/>.</summary>
    public static string FileOf(Type manager) => $"{HashHelper.ComputeHash(manager)}.dat";

    /// <summary>True while progress can't be saved. Each save tries again.</summary>
    public bool IsFailing => _isDiskFull || _hasFailed;

    /// <summary>The path of the file that the last failed save could not write, or of the save folder if the disk is full.</summary>
    public string Refusing { get; private set; } = SaveDir;

    public void RegisterState<T>(Type type, T state) where T : class, IState => _states[type] = state;

    public void Save(bool async)
    {
        if (!HasEnoughSpaceForSaving())
            return;

        if (async)
            SaveAsync().Forget();
        else
            SaveNow();
    }

    /// <summary>Saves in the background. The task completes when everything that had changed before the call is written.</summary>
    public Task SaveAsync()
    {
        _isAsked = true;
        if (_backgroundSave.IsCompleted)
            _backgroundSave = SaveInBackground();

        return _backgroundSave;
    }

    /// <summary>Writes a backup of every record beside its save file, even if the record has not changed.</summary>
    public void SaveBackup()
    {
        if (!HasEnoughSpaceForSaving())
            return;

        foreach (var (type, state) in _states)
        {
            try
            {
                SafeFile.Write(GetBackupSavePath(type), Encoding.UTF8.GetBytes(SaveFormat.Write(state)));
            }
            catch (Exception error)
            {
                Report($"[PerFile_Backup][Catch] Failed to serialize {type.Name} {error.Message}");
            }
        }
    }

    /// <summary>Suspends background saves while the application is not in front.</summary>
    public void PauseSaving() => _isPaused = true;

    public void UnpauseSaving() => _isPaused = false;

    private bool HasEnoughSpaceForSaving()
    {
        _isDiskFull = !MemoryManagementController.HasStorageSpaceForStateSave(_events.PushEvent);
        if (!_isDiskFull)
            return true;

        Refusing = SaveDir;
        Debug.LogError("Failed to save, there is not enough space on the disk");
        return false;
    }

    /// <returns>True if the next start will find all changes.</returns>
    private bool SaveNow()
    {
        if (_openChanges > 0)
            return false;

        var isTaken = TryTakeAll();
        return WritePendingAsync(WriteAtOnce).GetAwaiter().GetResult() && isTaken;
    }

    private async Task SaveInBackground()
    {
        while (_isAsked)
        {
            _isAsked = false;
            foreach (var (type, state) in _states.ToArray())
            {
                if (!IsDue(state) && !_pending.ContainsKey(FileOf(type)))
                    continue;

                do
                    await Frame.Next();
                while (_isPaused);

                if (SavesTogether)
                {
                    TryTakeAll();
                    await WritePendingAsync(SafeFile.WriteAsync);
                }
                else if (TryTake(type, state) && _pending.TryGetValue(FileOf(type), out var record))
                {
                    await WriteAsync(FileOf(type), record, SafeFile.WriteAsync);
                }
            }

            _hasFailed &= _pending.Count > 0;
        }
    }

    private static bool IsDue(IState state) => state is not IChangeTracking { IsChanged: false };

    private bool TryTakeAll()
    {
        var isTaken = true;
        foreach (var (type, state) in _states)
            isTaken &= !IsDue(state) || TryTake(type, state);

        return isTaken;
    }

    /// <summary>Serializes a record and marks it as unchanged. Later changes belong to the next save.</summary>
    private bool TryTake(Type type, IState state)
    {
        try
        {
            var (file, record) = (FileOf(type), SaveFormat.Write(state));
            (state as IChangeTracking)?.AcceptChanges();
            if (_pending.ContainsKey(file) || _written.GetValueOrDefault(file) != record)
                _pending[file] = record;

            return true;
        }
        catch (Exception error)
        {
            ReportFailure(type.Name, error);
            return false;
        }
    }

    private async Task WriteAsync(string file, string record, WriteFile write)
    {
        // An immediate save may have written this record, or a newer one, while this save was waiting.
        if (!IsPending())
            return;

        try
        {
            await write(Path.Combine(SaveDir, file), Encoding.UTF8.GetBytes(record));
            if (!IsPending())
                return;

            _pending.Remove(file);
            _written[file] = record;
            _oldStates.OnWritten(file);
        }
        catch (Exception error)
        {
            (_hasFailed, Refusing) = (true, Path.Combine(SaveDir, file));
            ReportFailure(_states.Keys.FirstOrDefault(type => FileOf(type) == file)?.Name ?? file, error);
        }

        bool IsPending() => ReferenceEquals(_pending.GetValueOrDefault(file), record);
    }

    /// <summary>Writes a file before it returns, for saves that must not run in the background.</summary>
    private static Task WriteAtOnce(string path, byte[] bytes)
    {
        SafeFile.Write(path, bytes);
        return Task.CompletedTask;
    }

    private void ReportFailure(string name, Exception error) => Report($"[PerFile][Catch] Failed to serialize {name} {error.Message}");

    private void Report(string message)
    {
        Debug.LogError(message);
        _events.PushEvent(new SaveDeserializationErrorEvent(message));
    }

    private static string GetSavePath(Type type) => Path.Combine(SaveDir, FileOf(type));
    private static string GetBackupSavePath(Type type) => Path.Combine(SaveDir, $"{HashHelper.ComputeHash(type)}_backup.dat");
}
