using Embermoor.Core.Startup;
using Embermoor.UI.Badges;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>The marker over the alchemist. It shows while a finished brew waits to be claimed.</summary>
public sealed class AlchemyNPCNotificationView : NPCNotificationView
{
    protected override bool HasSomething => GameCore.Instance.AlchemyStateManager.HasFinishedCraft();

    protected override void Subscribe()
    {
        GameCore.Instance.EventManager.SubscribeTo<AlchemyStationCraftFinishedEvent>(Check);
        GameCore.Instance.EventManager.SubscribeTo<ConsumableCraftFinishedEvent>(Check);
    }
}
