using System.Numerics;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Actions;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>An animated hand that shows how to press and drag a widget.</summary>
public sealed class TutorialHand : TutorialOverlay
{
    private const double PauseSeconds = 1;

    private Transform? _target;
    private Vector3 _targetScale;

    public void Play(ActionTapAndSwipeData data, Transform target)
    {
        (_target, _targetScale) = (target, data.StartScale);
        (Rectangle.AnchoredPosition, Transform.LocalAngles, Transform.LocalScale) = (data.StartPosition, data.Rotation, data.StartScale);
        var group = Get<Group>()!;
        new Sequence(this)
            .Append(target.ScaleTo(data.TapScale, data.ScaleDuration))
            .Insert(data.MoveStartDelay, Rectangle.SlideTo(data.TargetPosition, data.MoveDuration).Ease(data.Ease))
            .Append(group.FadeTo(0, data.FadeDuration))
            .Append(target.ScaleTo(data.StartScale, data.ScaleDuration))
            .Append(() => Rectangle.AnchoredPosition = data.StartPosition)
            .AppendPause(PauseSeconds)
            .Append(group.FadeTo(1, data.FadeDuration))
            .On(Clock.Real)
            .Loop();
    }

    // The hand may be removed while the widget is scaled.
    protected override void OnDestroyed() => _target?.LocalScale = _targetScale;
}
