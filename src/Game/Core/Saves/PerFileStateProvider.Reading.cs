using System.Diagnostics.CodeAnalysis;
using System.Text;
using Embermoor.Engine;

namespace Embermoor.Core.Saves;

public sealed partial class PerFileStateProvider
{
    /// <summary>
    /// The number of saved copies that each manager could not be set up with: 1 for the latest record, 2 if the previous one failed too.
    /// </summary>
    private readonly Dictionary<Type, int> _unusable = [];

    /// <summary>
    /// Managers that started with a new record, since none of the saved ones could be used. Emptied once the player was told.
    /// </summary>
    public HashSet<Type> Lost { get; } = [];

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

        state = ReadRecord<T>(type, path);
        return state != null || TryGetOldState(type, out state);
    }

    /// <summary>
    /// Marks the record of a manager as unusable, so that the next try reads the previous record, and the one after that a new one. No file
    /// is moved until a try succeeds, since the fault may lie elsewhere.
    /// </summary>
    /// <returns>False if all copies were tried.</returns>
    public bool TryWithoutRecord(Type manager)
    {
        var tried = _unusable.GetValueOrDefault(manager);
        if (tried == 2 || !(File.Exists(GetSavePath(manager)) || File.Exists(SafeFile.PreviousOf(GetSavePath(manager)))))
            return false;

        _unusable[manager] = tried + 1;
        return true;
    }

    /// <summary>
    /// Moves the records aside that managers could not be set up with. Call this after all managers are set up and before the first save.
    /// </summary>
    public void SetAsideUnusable()
    {
        foreach (var (manager, tried) in _unusable)
        {
            Report($"[PerFile] {manager.Name} can't be set up with its save");
            _pending.Remove(FileOf(manager));
            _written.Remove(FileOf(manager));
            SafeFile.SetAside(GetSavePath(manager));
            if (tried == 2)
                Lose(manager);
        }

        _unusable.Clear();
    }

    private T? ReadRecord<T>(Type type, string path) where T : class, IState
    {
        var tried = _unusable.GetValueOrDefault(type);
        if (tried == 2)
            return null;

        if (tried == 0 && _pending.TryGetValue(FileOf(type), out var record))
            return Deserialize<T>(Encoding.UTF8.GetBytes(record));

        var wasThere = File.Exists(path) || File.Exists(SafeFile.PreviousOf(path));
        byte[] text = [];
        var state = SafeFile.Read(tried == 0 ? path : SafeFile.PreviousOf(path), bytes => Deserialize<T>(text = bytes));
        if (state == null && wasThere)
            Lose(type);

        // So that the start doesn't write it again. If this is the previous record, the file was moved aside.
        if (state != null && File.Exists(path))
            _written[FileOf(type)] = Encoding.UTF8.GetString(text);

        return state;
    }

    private void Lose(Type manager)
    {
        Lost.Add(manager);
        SafeFile.SetAside(SafeFile.PreviousOf(GetSavePath(manager)));
    }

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

    private T Deserialize<T>(byte[] bytes) where T : class
    {
        try
        {
            return SaveFormat.Read<T>(
                Encoding.UTF8.GetString(bytes), message => Debug.LogWarning($"{typeof(T).Name} holds something unknown: {message}"));
        }
        catch (Exception error)
        {
            Report($"[PerFile][Catch] Failed to deserialize {typeof(T).Name} {error.Message}");
            throw;
        }
    }
}
