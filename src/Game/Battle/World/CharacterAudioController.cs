using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World;

public class CharacterAudioController : Component
{
    private const float Earshot = 3;

    [Content(Required = true)] private AudioSource _audioSource = null!;
    [Content] private AudioAsset? _damageSound = null;

    protected AudioSource AudioSource => _audioSource;

    /// <summary>Whether a fight at this place is on the screen or close to it. Mercenaries also fight where the player isn't.</summary>
    public static bool IsHeard(Vector3 place) => Camera.Main?.Sees(place, Earshot) == true;

    public void PlayDamageSound()
    {
        if (IsHeard(Transform.Position))
            _audioSource.PlayOneShot(_damageSound, pitch: VisualRandom.Range(0.88f, 1.12f));
    }
}
