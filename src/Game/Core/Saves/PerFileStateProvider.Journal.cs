using System.Text;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Core.Saves;

// Records that belong together go into one journal file first, and from there into their own files.
// A start that finds a journal finishes that work before it reads anything.
public sealed partial class PerFileStateProvider
{
    private int _openChanges;
    private bool _hasLookedForJournal;

    /// <summary>Stays set until the journal is gone: a record saved past it would be overwritten by the next start.</summary>
    private bool _mustSaveTogether;

    private static string JournalPath => Path.Combine(SaveDir, "journal");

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

        return _openChanges > 0 || (HasEnoughSpaceForSaving() && SaveThroughJournal());
    }

    /// <summary>True once the journal is written, since the next start can do the rest.</summary>
    private bool SaveThroughJournal()
    {
        if (_openChanges > 0)
            return false;

        var due = _states.Where(entry => IsDue(entry.Value) || entry.Key == _beingWritten).ToList();
        var isJournalWritten = false;
        try
        {
            var journal = due.ToDictionary(
                entry => Path.GetFileName(GetSavePath(entry.Key)), entry => Encoding.UTF8.GetString(TakeSnapshot(entry.Value)));
            SafeFile.Write(JournalPath, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(journal)));
            isJournalWritten = true;
            Apply(journal);
            due.ForEach(entry => _oldStates.OnWritten(entry.Key));
            _mustSaveTogether = false;
        }
        catch (Exception error)
        {
            foreach (var (type, state) in due)
                KeepForNextSave(type, state, error);
        }

        return isJournalWritten;
    }

    /// <summary>Throws while the disk refuses: a game started on half of a change would lose the other half.</summary>
    private void FinishInterruptedSave()
    {
        if (_hasLookedForJournal)
            return;

        if (SafeFile.Read(JournalPath, Deserialize<Dictionary<string, string>>) is { } journal)
            Apply(journal);

        _hasLookedForJournal = true;
    }

    private static void Apply(Dictionary<string, string> journal)
    {
        foreach (var (file, record) in journal)
            SafeFile.Write(Path.Combine(SaveDir, Path.GetFileName(file)), Encoding.UTF8.GetBytes(record));

        SafeFile.Delete(JournalPath);
    }
}
