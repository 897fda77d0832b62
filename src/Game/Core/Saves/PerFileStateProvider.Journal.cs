using System.Text;
using Embermoor.Engine;

namespace Embermoor.Core.Saves;

// Records that belong together go into one journal file first, and with the next save into their own files.
// A start that finds a journal finishes that work before it reads anything.
public sealed partial class PerFileStateProvider
{
    private int _openChanges;
    private bool _hasLookedForJournal;
    private bool _mustSaveTogether;

    /// <summary>
    /// True until all records of the journal are in their own files. Until then every save goes through the journal, or the next start
    /// would overwrite newer records with those of the journal.
    /// </summary>
    private bool _isJournalOpen;

    private static string JournalPath => Path.Combine(SaveDir, "journal");

    private bool SavesTogether => _mustSaveTogether || _isJournalOpen;

    public void KeepChangesTogether() => _mustSaveTogether = true;

    public bool SaveTogether(Action change)
    {
        _mustSaveTogether = true;
        _openChanges++;
        try
        {
            change();
        }
        finally
        {
            _openChanges--;
        }

        return _openChanges > 0 || (HasEnoughSpaceForSaving() && SaveToJournal());
    }

    /// <summary>
    /// Writes all changed records into one file, the journal, so that the player waits for a single file only. The next save writes them to
    /// their own files.
    /// </summary>
    /// <returns>True if the next start will find all of it.</returns>
    private bool SaveToJournal()
    {
        // A save under way goes on until these are written too.
        _isAsked = true;
        var isTaken = TryTakeAll();
        var isSafe = _pending.Count == 0 || TryWriteJournalAsync(new(_pending), WriteAtOnce).GetAwaiter().GetResult();
        return isSafe && isTaken;
    }

    /// <returns>False if the journal is needed and can't be written. Once it is, the next start can do the rest.</returns>
    private async Task<bool> WritePendingAsync(WriteFile write)
    {
        var records = new Dictionary<string, string>(_pending);
        var isSafe = !SavesTogether || records.Count == 0 || await TryWriteJournalAsync(records, write);
        if (isSafe)
            await WriteFilesAsync(records, write);

        _hasFailed &= _pending.Count > 0;
        return isSafe;
    }

    private async Task WriteFilesAsync(Dictionary<string, string> records, WriteFile write)
    {
        foreach (var (file, record) in records)
            await WriteAsync(file, record, write);

        if (_pending.Count == 0)
            CloseJournal();
    }

    private async Task<bool> TryWriteJournalAsync(Dictionary<string, string> records, WriteFile write)
    {
        // Set before the write, since KeepChangesTogether may be called again while it runs.
        (_mustSaveTogether, _isJournalOpen) = (false, true);
        try
        {
            await write(JournalPath, Encoding.UTF8.GetBytes(SaveFormat.Write(records)));
            return true;
        }
        catch (Exception error)
        {
            (_hasFailed, Refusing) = (true, JournalPath);
            ReportFailure("journal", error);
            return false;
        }
    }

    private void CloseJournal()
    {
        try
        {
            if (_isJournalOpen)
                SafeFile.Delete(JournalPath);

            _isJournalOpen = false;
        }
        catch (Exception error) when (SafeFile.IsDiskFault(error))
        {
            ReportFailure("journal", error);
        }
    }

    /// <summary>
    /// Writes the records of a journal that an interrupted save left behind. A record that can't be written stays in <see cref="_pending"/>
    /// and is read from there, so the game always starts with the complete change.
    /// </summary>
    private void FinishInterruptedSave()
    {
        if (_hasLookedForJournal)
            return;

        foreach (var (file, record) in SafeFile.Read(JournalPath, Deserialize<Dictionary<string, string>>) ?? [])
            _pending[Path.GetFileName(file)] = record ?? "";

        _hasLookedForJournal = true;
        if (_pending.Count == 0)
            return;

        _isJournalOpen = true;
        WriteFilesAsync(new(_pending), WriteAtOnce).GetAwaiter().GetResult();
    }
}
