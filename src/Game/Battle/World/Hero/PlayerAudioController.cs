using System.Numerics;
using Embermoor.Battle.World.Hero.Weapons;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero;

public sealed class PlayerAudioController : CharacterAudioController
{
    [Content(Required = true)] private AudioSource _stepSource = null!;
    [Content(Required = true)] private AudioSource _shotSource = null!;

    /// <summary>
    /// Plays the sound of a level-up. Belongs to the interface, because the level-up window silences the sounds of the battle.
    /// </summary>
    [Content(Required = true)] private AudioSource _levelUpSource = null!;
    [Content(Required = true)] private WeaponOutfits _outfits = null!;
    [Content] private float _secondsBetweenSteps = 0.26f;
    [Content] private float _secondsBetweenHeals = 3;
    [Content] private AudioAsset? _stepSound = null;
    [Content] private AudioAsset? _stepOnStoneSound = null;
    [Content] private AudioAsset? _spawnSound = null;
    [Content] private AudioAsset? _fallSound = null;
    [Content] private AudioAsset? _levelUpSound = null;
    [Content] private AudioAsset? _healSound = null;
    [Content] private AudioAsset? _deathSound = null;

    private IDisposable? _steps;
    private double _lastHeal = double.MinValue;

    /// <summary>A random pitch, so that repeated sounds aren't all the same.</summary>
    private static float AnyPitch => VisualRandom.Range(0.9f, 1.1f);

    public void PlayShotSound(WeaponType type)
    {
        _shotSource.Pitch = AnyPitch;
        _shotSource.PlayOneShot(_outfits.Get(type)?.ShotSound);
    }

    /// <summary>Repeats the sound of steps until <see cref="StopStepSound"/>.</summary>
    public void PlayStepSound()
    {
        if (_steps != null)
            return;

        Step();
        _steps = Every(_secondsBetweenSteps, Step);
    }

    public void StopStepSound()
    {
        _steps?.Dispose();
        _steps = null;
    }

    public void PlaySpawnSound() => AudioSource.PlayOneShot(_spawnSound);
    public void PlayFallSound() => AudioSource.PlayOneShot(_fallSound);
    public void PlayLevelUpSound() => _levelUpSource.PlayOneShot(_levelUpSound);
    public void PlayDeathSound() => AudioSource.PlayOneShot(_deathSound);

    /// <summary>Plays once for a series of heals, since the hero is healed every second at home.</summary>
    public void PlayHealSound()
    {
        var now = Clock.Game.Seconds;
        if (now - _lastHeal > _secondsBetweenHeals)
            AudioSource.PlayOneShot(_healSound);
        _lastHeal = now;
    }

    private void Step()
    {
        var place = Transform.Position;
        _stepSource.Sound = Ground.Current?.IsPaved(new Vector2(place.X, place.Z)) == true ? _stepOnStoneSound : _stepSound;
        _stepSource.Pitch = AnyPitch;
        _stepSource.Play();
    }
}
