using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>The engineer on the field, who comes and goes through a portal.</summary>
public sealed class EngineerController : NpcController
{
    [Content(Required = true)] private Particles _portal = null!;
    [Content(Required = true)] private SceneObject _npc = null!;
    [Content] private float _portalDelay = 0.35f;

    public override NpcType Type => NpcType.Engineer;

    protected override void PlayEntrance(Sequence steps)
    {
        _npc.Active = false;
        _portal.Play();
        steps.Insert(_portalDelay, () => _npc.Active = true);
    }

    protected override void PlayLeaving(Sequence steps)
    {
        MoveAway();
        _portal.Play();
        steps.Insert(_portalDelay, () => _npc.Active = false);
    }
}
