using System.Numerics;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Guides;
using Embermoor.UI.Tutorial.Markers;

namespace Embermoor.UI.Tutorial.Actions;

/// <summary>Shows a hand that presses a widget and drags away from it, again and again.</summary>
public sealed class ActionTapAndSwipeData : ActionBaseData
{
    public string TargetObjectName { get; set; } = "";

    [Content(Required = true)]
    public TutorialHand ArrowPrefab { get; set; } = null!;

    public Vector2 StartPosition { get; set; }
    public Vector2 TargetPosition { get; set; }
    public Vector3 Rotation { get; set; }
    public Vector3 StartScale { get; set; } = Vector3.One;
    public Vector3 TapScale { get; set; } = Vector3.One;
    public float FadeDuration { get; set; }
    public float ScaleDuration { get; set; }
    public float MoveDuration { get; set; }
    public float MoveStartDelay { get; set; }
    public Ease Ease { get; set; } = Ease.Linear;
    public override bool IsNullOrEmpty => TargetObjectName.Length == 0;

    public override IActionBase CreateAction() => new ActionTapAndSwipe(this);
}

public sealed class ActionTapAndSwipe(ActionTapAndSwipeData data) : MarkerAction(delay: 0)
{
    protected override bool IsTarget(TutorialHelperIdentifier marker) =>
        marker is TutorialHelperClicking && marker.ObjectName == data.TargetObjectName;

    protected override SceneObject ShowOn(TutorialHelperIdentifier marker)
    {
        var hand = data.ArrowPrefab.Spawn(marker.Object);
        hand.Play(data, marker.Transform);
        return hand.Object;
    }
}
