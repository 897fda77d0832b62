using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>The fortune teller on the field, who steps out of a portal, and is gone once the dust of the next one has settled.</summary>
public sealed class FortuneTellerController : NpcController
{
    [Content(Required = true)] private Particles _portal = null!;
    [Content(Required = true)] private SceneObject _fortuneTeller = null!;
    [Content] private float _fortuneTellerDelay = 0.35f;

    public override NpcType Type => NpcType.FortuneTeller;

    protected override void PlayEntrance(Sequence steps)
    {
        _fortuneTeller.Active = Data is FortuneTellerAppearData { WheelType: LuckyWheelType.Starting };
        if (_fortuneTeller.Active)
            return;

        _portal.Play();
        steps.Insert(_fortuneTellerDelay, () => _fortuneTeller.Active = true);
    }

    protected override void PlayLeaving(Sequence steps)
    {
        _portal.Play();
        steps.Insert(_fortuneTellerDelay, () => _fortuneTeller.Active = false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _portal.OnStopped += () =>
        {
            if (!IsWaiting)
                MoveAway();
        };
    }
}
