using System.Numerics;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Guides;

namespace Embermoor.UI.Tutorial.Actions;

public sealed class ActionWorldArrowData : ActionBaseData
{
    public Vector3 Position { get; set; }
    public Vector3 Rotation { get; set; }

    [Content(Required = true)]
    public TutorialWorldArrow Prefab { get; set; } = null!;

    public override IActionBase CreateAction() => new ActionWorldArrow(this);
}

public sealed class ActionWorldArrow(ActionWorldArrowData data) : ActionBase
{
    public Vector3 Position => data.Position;
    public Vector3 Rotation => data.Rotation;

    protected override void OnRun()
    {
        var arrow = data.Prefab.Spawn();
        arrow.SetTutorialAction(this);
        DestroyOnStop(arrow.Object);
    }
}

public sealed class ActionWorldTextData : ActionBaseData
{
    /// <summary>The text key of what the guide says about the place.</summary>
    public string Text { get; set; } = "";

    public Vector3 Position { get; set; }
    public Vector3 Rotation { get; set; }

    [Content(Required = true)]
    public TutorialWorldText Prefab { get; set; } = null!;

    public override IActionBase CreateAction() => new ActionWorldText(this);
}

public sealed class ActionWorldText(ActionWorldTextData data) : ActionBase
{
    public string Text => data.Text;
    public Vector3 Position => data.Position;
    public Vector3 Rotation => data.Rotation;

    protected override void OnRun()
    {
        var text = data.Prefab.Spawn();
        text.SetTutorialAction(this);
        DestroyOnStop(text.Object);
    }
}
