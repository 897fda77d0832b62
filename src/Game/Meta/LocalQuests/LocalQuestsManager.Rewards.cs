using Embermoor.Meta.Economy;

namespace Embermoor.Meta.LocalQuests;

public sealed partial class LocalQuestsManager
{
    private const string RewardSource = "quest_reward";

    /// <summary>The senders whose reward items still lay on the ground when the game was last killed.</summary>
    private readonly HashSet<int> _sendersWithLostLoot = [];

    /// <summary>
    /// Raised with the hash of the sender's id when the items of his reward have to be dropped. The currencies are paid already. Report
    /// each collected item to <see cref="SetLootCollected"/>.
    /// </summary>
    public event Action<int, Loot>? OnLootSpawned;

    /// <summary>Hands in the sender's current quest if its conditions are met.</summary>
    public void TryCompleteQuest(int hash)
    {
        if (!IsQuestCompleted(hash, out var questId))
            return;

        var (sender, quest) = (Senders[hash], definitions.QuestsData[questId]);
        StateProvider.SaveTogether(() =>
        {
            if (quest.QuestType == LocalQuestType.Take)
                inventory.RemoveQuestItems(quest.Subject);

            sender.CompletedQuests.Add(questId);
            (sender.CurrentQuestId, sender.LastQuestCompleteTime, sender.IsActiveForTimer) = (null, time.GetTimestamp(), false);
            sender.IsActiveForLevel = AllowsNextQuest(sender, battle.Progression.Level);
            _running.Remove(hash);
            if (definitions.QuestsRewards.TryGetValue(questId, out var reward))
                Pay(sender, reward);

            MarkStateChanged();
            PushEvent(new CompleteLocalQuestEvent(questId, hash));
        });
        PushEvent(new DeactivateSenderQuestsEvent(hash));
    }

    /// <summary>
    /// Notes that an item of the reward was picked up. Call it right before the item is added, so that both are saved together.
    /// </summary>
    public void SetLootCollected(int hash, string itemId)
    {
        Find(hash)?.UncollectedLoot.Remove(itemId);
        MarkStateChanged();
        StateProvider.KeepChangesTogether();
    }

    /// <summary>Drops once more what the hero had not picked up when the game was killed.</summary>
    public void RespawnLostLoot(int hash)
    {
        if (_sendersWithLostLoot.Remove(hash))
            OnLootSpawned?.Invoke(hash, ToLoot(new LocalQuestsReward { ID = "", Loot = Senders[hash].UncollectedLoot.ToDictionary() }));
    }

    private static Loot ToLoot(LocalQuestsReward reward) => new(reward.Experience, reward.Currencies, reward.Loot);

    private void Pay(SenderQuestsData sender, LocalQuestsReward reward)
    {
        foreach (var (id, count) in reward.Loot)
            sender.UncollectedLoot[id] = count;

        var loot = ToLoot(reward);
        battle.ApplyLoot(loot, RewardSource, bossLoot: false);
        OnLootSpawned?.Invoke(sender.SenderHash, loot);
    }
}
