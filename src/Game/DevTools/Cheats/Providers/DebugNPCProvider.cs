/*
 * Pushes a debug event with the NpcType that is chosen at the press. The dropdown is filled from
 * the enum, so new types appear by themselves.
 */
using Embermoor.Battle.Actors.Visitors;
using Embermoor.Battle.Logic.Visitors;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugNPCProvider() : CheatProvider(CheatPage.World, "Visitor", "Comes to the hero; no visit is used up")
{
    public override void Build(CheatRow row)
    {
        var type = row.AddDropdown(Enum.GetValues<NpcType>());
        row.AddButton("Call", () => Game.EventManager.PushEvent(new ShowNpcEvent_Debug(type())));
    }
}
