using Embermoor.Engine;

namespace Embermoor.Battle.Pickups;

public sealed class LootAudioController : Component
{
    [Content(Required = true)] private AudioSource _audioSource = null!;
    [Content] private AudioAsset? _spawnLootSound = null;
    [Content] private AudioAsset? _spawnItemSound = null;
    [Content] private AudioAsset? _collectLootSound = null;
    [Content] private AudioAsset? _collectHeartSound = null;

    public void PlaySpawnLoot() => _audioSource.PlayOneShot(_spawnLootSound);
    public void PlaySpawnItem() => _audioSource.PlayOneShot(_spawnItemSound);
    public void PlayCollectLoot() => _audioSource.PlayOneShot(_collectLootSound);
    public void PlayCollectHeart() => _audioSource.PlayOneShot(_collectHeartSound);
}
