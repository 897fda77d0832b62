using System.Numerics;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Markers;

namespace Embermoor.UI.Tutorial.Actions;

/// <summary>
/// Scrolls a list until one of its elements is visible. List and element are found by their <see cref="TutorialHelperIdentifier"/>s.
/// </summary>
public sealed class ActionScrollListData : ActionBaseData
{
    public string ListId { get; set; } = "";
    public string TargetElementId { get; set; } = "";
    public Vector2 Offset { get; set; }

    public override IActionBase CreateAction() => new ActionScrollList(this);
}

public sealed class ActionScrollList(ActionScrollListData data) : ActionBase
{
    private const double Seconds = 1;

    // The list has its layout one frame later. The scrolling continues even if the step ends.
    protected override void OnRun() => Clock.Real.After(0, Scroll);

    private void Scroll()
    {
        var markers = Scenes.FindAll<TutorialHelperIdentifier>();
        var list = markers.Find(marker => marker.ObjectName == data.ListId)?.Get<ScrollView>();
        var element = markers.Find(marker => marker.ObjectName == data.TargetElementId);
        if (list?.Content is not { } content || element == null)
            return;

        var y = content.PointFrom(element.Rectangle, -data.Offset).Y;
        var share = content.Height > 0 ? Math.Clamp((y - content.LowerLeft.Y) / content.Height, 0, 1) : 0;
        list.ScrollTo(list.Position with { Y = share }, Seconds);
    }
}
