using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Actions;

/// <summary>Something that a tutorial step shows or changes while it is the current step.</summary>
public interface IActionBase
{
    void Run();
    void Stop();
}

[Content]
public abstract class ActionBaseData
{
    /// <summary>True if the action has no settings. Such an action is skipped.</summary>
    public virtual bool IsNullOrEmpty => false;

    public abstract IActionBase CreateAction();
}

public abstract class ActionBase : IActionBase
{
    private readonly Stack<Action> _undo = [];

    public void Run()
    {
        Stop();
        OnRun();
    }

    public void Stop()
    {
        while (_undo.TryPop(out var undo))
            undo();
    }

    protected abstract void OnRun();

    protected void OnStop(Action undo) => _undo.Push(undo);

    protected void DestroyOnStop(SceneObject created) => OnStop(() =>
    {
        if (created.Exists())
            created.Destroy();
    });
}

/// <summary>Tells designers to which chapter a step belongs. It has no effect in the game.</summary>
public sealed class ActionForceChapterData : ActionBaseData
{
    public string ChapterName { get; set; } = "";
    public Template? Prefab { get; set; }
    public override bool IsNullOrEmpty => ChapterName.Length == 0;

    public override IActionBase CreateAction() => new ActionForceChapter(this);
}

public sealed class ActionForceChapter(ActionForceChapterData data) : ActionBase
{
    public string ChapterName => data.ChapterName;

    protected override void OnRun() { }
}
