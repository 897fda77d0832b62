using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

public sealed class NpcAudioController : Component
{
    [Content(Required = true)] private AudioSource _audioSource = null!;
    [Content] private AudioAsset? _spawnSound = null;
    [Content] private AudioAsset? _unspawnSound = null;

    public void PlaySpawnSound() => _audioSource.PlayOneShot(_spawnSound);
    public void PlayUnspawnSound() => _audioSource.PlayOneShot(_unspawnSound);
}
