using Embermoor.Battle.Pickups;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>Passes the changes of quests on to the senders in the scene, and drops the reward items.</summary>
public sealed class LocalQuestsController : SceneSingleton<LocalQuestsController>
{
    private readonly List<LocalQuestSender> _senders = [];

    /// <summary>The items of rewards that fly to the hero.</summary>
    private readonly HashSet<string> _prizes = [];

    public LocalQuestsManager LocalQuestsManager { get; private set; } = null!;
    public IReadOnlyList<LocalQuestSender> Senders => _senders;

    public void AddSender(LocalQuestSender sender)
    {
        if (_senders.Contains(sender))
            return;

        _senders.Add(sender);
        if (LocalQuestsManager.TryInitQuest(sender.SenderHash, out var quest, out var progress))
            sender.UpdateProgress(quest, progress);
        LocalQuestsManager.RespawnLostLoot(sender.SenderHash);
    }

    public void RemoveSender(LocalQuestSender sender) => _senders.Remove(sender);

    protected override void Subscribe()
    {
        LocalQuestsManager = GameCore.Instance.LocalQuestsManager;
        LocalQuestsManager.OnSendersQuestProgressAdded += OnProgressAdded;
        LocalQuestsManager.OnSendersQuestConditionsMet += OnConditionsMet;
        LocalQuestsManager.OnLootSpawned += OnLootSpawned;
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<StartLocalQuestEvent>(OnQuestStarted);
        events.SubscribeTo<CompleteLocalQuestEvent>(OnQuestCompleted);
        events.SubscribeTo<CompleteQuestsLineEvent>(OnLineCompleted);
        events.SubscribeTo<LootCollectedEvent>(OnLootCollected);
    }

    protected override void Unsubscribe()
    {
        LocalQuestsManager.OnSendersQuestProgressAdded -= OnProgressAdded;
        LocalQuestsManager.OnSendersQuestConditionsMet -= OnConditionsMet;
        LocalQuestsManager.OnLootSpawned -= OnLootSpawned;
    }

    private LocalQuestSender? Find(int hash) => _senders.Find(sender => sender.SenderHash == hash && sender.Exists());

    private void OnProgressAdded(int hash, LocalQuestsData quest, IReadOnlyDictionary<string, int> progress) =>
        Find(hash)?.UpdateProgress(quest, progress);

    private void OnConditionsMet(int hash)
    {
        var sender = Find(hash);
        sender?.ShowActiveQuest();
        sender?.TellNews();
    }

    private void OnQuestStarted(StartLocalQuestEvent e) => Find(e.SenderHash)?.ShowPassiveQuest(animated: true);
    private void OnQuestCompleted(CompleteLocalQuestEvent e) => Find(e.SenderHash)?.HideActivityStatus(animated: true);
    private void OnLineCompleted(CompleteQuestsLineEvent e) => Find(e.SenderHash)?.DeactivateOnCompleteSenderQuestsLine();

    private void OnLootSpawned(int hash, Loot loot)
    {
        if (Find(hash) is not { } sender)
            return;

        var spawner = LootSpawnController.Instance;
        spawner.SpawnLoot(loot, sender.Transform.Position, LootDropSource.LocalQuest, id =>
        {
            LocalQuestsManager.SetLootCollected(hash, id);
            _prizes.Add(id);
        }).Forget(spawner);
    }

    /// <summary>
    /// Shows an epic piece that the errand has promised. The card that flies into the bag is easily missed beside the crystals.
    /// </summary>
    private void OnLootCollected(LootCollectedEvent e)
    {
        var items = GameCore.Instance.ItemsManager;
        if (_prizes.Remove(e.InventoryItemId) && items.GetItemDataById(e.InventoryItemId) is EquipmentData { Rarity: >= Rarity.Epic })
            GameCore.Instance.EventManager.PushEvent(new RewardPopupEvent(RewardItems.CreateRewardItems(items, e.InventoryItemId, e.Count)));
    }
}
