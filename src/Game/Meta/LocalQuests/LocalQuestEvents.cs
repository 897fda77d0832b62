namespace Embermoor.Meta.LocalQuests;

// A sender is a person who gives quests. SenderHash is the hash of his id.
public readonly record struct ActivateSenderQuestsEvent(int SenderHash) : IEvent;
public readonly record struct DeactivateSenderQuestsEvent(int SenderHash) : IEvent;
public readonly record struct StartLocalQuestEvent(string QuestId, int SenderHash) : IEvent;
public readonly record struct CompleteLocalQuestEvent(string QuestId, int SenderHash) : IEvent;
public readonly record struct CompleteQuestsLineEvent(int SenderHash) : IEvent;
public readonly record struct StartWaveSpawnEvent(string SpawnerId) : IEvent;
public readonly record struct EnemyOnWaveDieEvent(string EnemyId, string SpawnerId) : IEvent;
