using Embermoor.Core.Startup;

namespace Embermoor.Battle.Logic.Run;

/// <summary>Begins a run, or goes on with the one that was left.</summary>
public sealed class BattleManager(IStateProvider state, ILog log, EventManager eventManager, ChaptersManager chaptersManager)
    : StateManager<BattleManagerState>(state, log, eventManager)
{
    public bool HasSavedSession => _state.ChapterId != null;

    public Task StartNewBattleAsync(string chapterId, ChapterKind mode)
    {
        _state.ChapterId = chapterId;
        chaptersManager.SelectChapter(chapterId);
        MarkStateChanged();
        return Task.CompletedTask;
    }

    public Task RestoreSessionAsync(Action? callback)
    {
        callback?.Invoke();
        return Task.CompletedTask;
    }

    public override void Dispose() { }

    protected override void CreateNewState() => _state = new BattleManagerState();
}

/// <summary>Written at every save.</summary>
public sealed class BattleManagerState : IState
{
    public string? ChapterId { get; set; }
}
