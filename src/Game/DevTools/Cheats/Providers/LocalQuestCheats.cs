/*
 * Goes through the quest senders and, for each one's current quest, imitates what the player would
 * have done. Progress is not set directly: AddProgress pushes the same kinds of event as a kill, a
 * pickup or a death on a wave.
 */
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Pickups;
using Embermoor.Core.Startup;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.LocalQuests;
using Embermoor.Meta.LocalQuests.Views;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class LocalQuestCheats() : CheatProvider(CheatPage.World, "NPC quests", "Fulfils those taken here")
{
    public override void Build(CheatRow row) => row.AddButton("Fulfil", () =>
    {
        foreach (var sender in LocalQuestsController.Instance.Senders)
        {
            // Senders without a current quest are passed over.
            if (Game.LocalQuestsManager.GetCurrentQuest(sender.SenderHash) is not { } quest)
                continue;

            // Subject maps an ID to the number needed, so an entry with 3 leads to three calls.
            // Progress already made isn't subtracted.
            foreach (var id in quest.Subject.SelectMany(needed => Enumerable.Repeat(needed.Key, needed.Value)))
                AddProgress(quest, id);
        }
    });

    private static void AddProgress(LocalQuestsData quest, string id)
    {
        switch (quest.QuestType)
        {
            case LocalQuestType.Kill:
                Game.EventManager.PushEvent(new MonsterKilledEvent(id, IsBoss: false, RegisterAnalyticsEvent: false));
                break;
            // The item is credited before the event tells of it.
            case LocalQuestType.Take:
                ItemCredit.Add(Game, new InventoryItem(id, 1));
                Game.EventManager.PushEvent(new LootCollectedEvent(id));
                break;
            // This event also carries the quest's place, which must exist.
            case LocalQuestType.Protect:
                Game.EventManager.PushEvent(new EnemyOnWaveDieEvent(id, Game.LocalQuestsManager.GetPlace(quest)!));
                break;
        }
    }
}
