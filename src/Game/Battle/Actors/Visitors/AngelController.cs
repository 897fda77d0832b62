using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>The angel on the field, who fades in within a beam of light, and out again.</summary>
public sealed class AngelController : NpcController
{
    private const double ArrivalSeconds = 1, LeavingSeconds = 3;

    [Content(Required = true)] private SceneObject _arrivalEffect = null!;
    [Content(Required = true)] private SceneObject _waitingEffect = null!;
    [Content(Required = true)] private SceneObject _leavingEffect = null!;
    [Content(Required = true)] private Look _body = null!;
    [Content] private float _startDuration = 1;
    [Content] private float _endDuration = 2;

    public override NpcType Type => NpcType.Angel;

    protected override void PlayEntrance(Sequence steps)
    {
        ShowOnly(_arrivalEffect);
        _body.Transparency = 1;
        steps.Append(FadeTo(0, _startDuration)).Insert(ArrivalSeconds, () => ShowOnly(_waitingEffect));
    }

    protected override void PlayLeaving(Sequence steps)
    {
        ShowOnly(_leavingEffect);
        steps.Append(FadeTo(1, _endDuration)).Insert(LeavingSeconds, MoveAway);
    }

    private Tween FadeTo(float transparency, float seconds) =>
        Tweens.Change(() => _body.Transparency, value => _body.Transparency = value, transparency, seconds, this);

    private void ShowOnly(SceneObject effect) => (_arrivalEffect.Active, _waitingEffect.Active, _leavingEffect.Active) =
        (effect == _arrivalEffect, effect == _waitingEffect, effect == _leavingEffect);
}
