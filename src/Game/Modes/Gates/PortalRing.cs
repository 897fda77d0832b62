using Embermoor.Battle.World.Stage;
using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>The ring on the ground before a portal. Whoever stops in it travels, as if he had walked on into the portal.</summary>
public sealed class PortalRing : StandingTrigger
{
    [Content(Required = true)] private ChapterTeleport _portal = null!;

    protected override void OnPlayerStands() => _portal.TryChangeLocation();
}
