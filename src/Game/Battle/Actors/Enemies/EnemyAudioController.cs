using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Plays an enemy's sounds by name. Events in its animation clips can ask for them, too.</summary>
public sealed class EnemyAudioController : CharacterAudioController
{
    [Content] private List<EnemySound> _allSounds = [];

    /// <summary>Whether the enemy makes a sound when it touches the hero.</summary>
    public bool IsCollisionSound { get; set; }

    public void PlaySound(string name)
    {
        if (!IsHeard(Transform.Position))
            return;

        foreach (var sound in _allSounds)
        {
            if (sound.Name != name)
                continue;

            AudioSource.PlayOneShot(sound.Clip, pitch: VisualRandom.Range(0.92f, 1.08f));
            return;
        }
    }

    public void PlayAttackSound() => PlaySound("attack");
    public void PlayDeathSound() => PlaySound("death");

    public void PlayCollisionSound()
    {
        if (IsCollisionSound && !AudioSource.IsPlaying)
            PlaySound("collision");
    }
}

[Content]
public sealed class EnemySound
{
    [Content(Required = true)] public string Name { get; set; } = "";
    [Content(Required = true)] public AudioAsset Clip { get; set; } = null!;
}
