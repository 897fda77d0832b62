namespace Embermoor.Meta.LocalQuests;

// The sender is known by the hash of its id.
public readonly record struct ActivateSenderQuestsEvent(int SenderHash) : IEvent;
public readonly record struct DeactivateSenderQuestsEvent(int SenderHash) : IEvent;
public readonly record struct StartLocalQuestEvent(string QuestId, int SenderHash) : IEvent;
public readonly record struct CompleteLocalQuestEvent(string QuestId, int SenderHash) : IEvent;
public readonly record struct CompleteQuestsLineEvent(int SenderHash) : IEvent;
public readonly record struct StartWaveSpawnEvent(string SpawnerId) : IEvent;
public readonly record struct EnemyOnWaveDieEvent(string EnemyId, string SpawnerId) : IEvent;
