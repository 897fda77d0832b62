using Embermoor.Engine;

namespace Embermoor.Battle.Pickups;

public sealed class LootAudioController : Component
{
    [Content(Required = true)] private AudioSource _audioSource = null!;
    [Content] private Recording? _spawnLootSound = null;
    [Content] private Recording? _spawnItemSound = null;
    [Content] private Recording? _collectLootSound = null;

    public void PlaySpawnLoot() => _audioSource.PlayOnce(_spawnLootSound);
    public void PlaySpawnItem() => _audioSource.PlayOnce(_spawnItemSound);
    public void PlayCollectLoot() => _audioSource.PlayOnce(_collectLootSound);
}
