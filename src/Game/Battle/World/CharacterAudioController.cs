using Embermoor.Engine;

namespace Embermoor.Battle.World;

public class CharacterAudioController : Component
{
    [Content(Required = true)] private AudioSource _audioSource = null!;
    [Content] private AudioAsset? _damageSound = null;

    protected AudioSource AudioSource => _audioSource;

    public void PlayDamageSound() => _audioSource.PlayOneShot(_damageSound, pitch: VisualRandom.Range(0.88f, 1.12f));
}
