using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>The demon on the field, who rises out of the ground in a burst of fire, and sinks back.</summary>
public sealed class DemonController : NpcController
{
    [Content(Required = true)] private Particles _flames = null!;

    public override NpcType Type => NpcType.Demon;

    protected override void PlayEntrance(Sequence steps) => _flames.Play();

    protected override void PlayLeaving(Sequence steps)
    {
        _flames.Play();
        MoveAway();
    }
}
