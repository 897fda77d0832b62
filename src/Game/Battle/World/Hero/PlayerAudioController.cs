using System.Numerics;
using Embermoor.Battle.World.Hero.Weapons;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero;

/// <summary>What is heard of the hero.</summary>
public sealed class PlayerAudioController : CharacterAudioController
{
    [Content(Required = true)] private AudioSource _stepSource = null!;
    [Content(Required = true)] private AudioSource _shotSource = null!;

    /// <summary>Of the interface: the choice that a new level brings silences the battle.</summary>
    [Content(Required = true)] private AudioSource _levelUpSource = null!;
    [Content(Required = true)] private WeaponOutfits _outfits = null!;
    [Content] private float _secondsBetweenSteps = 0.26f;
    [Content] private Recording? _stepSound = null;
    [Content] private Recording? _stepOnStoneSound = null;
    [Content] private Recording? _spawnSound = null;
    [Content] private Recording? _fallSound = null;
    [Content] private Recording? _levelUpSound = null;
    [Content] private Recording? _deathSound = null;

    private IDisposable? _steps;

    /// <summary>Never twice the same.</summary>
    private static float AnyPitch => Dice.Between(0.9f, 1.1f);

    public void PlayShotSound(WeaponType type)
    {
        _shotSource.Pitch = AnyPitch;
        _shotSource.PlayOnce(_outfits.Get(type)?.ShotSound);
    }

    /// <summary>Goes on until it is stopped.</summary>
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

    public void PlaySpawnSound() => AudioSource.PlayOnce(_spawnSound);
    public void PlayFallSound() => AudioSource.PlayOnce(_fallSound);
    public void PlayLevelUpSound() => _levelUpSource.PlayOnce(_levelUpSound);
    public void PlayDeathSound() => AudioSource.PlayOnce(_deathSound);

    private void Step()
    {
        var place = Transform.Position;
        _stepSource.Sound = Ground.Current?.IsPaved(new Vector2(place.X, place.Z)) == true ? _stepOnStoneSound : _stepSound;
        _stepSource.Pitch = AnyPitch;
        _stepSource.Play();
    }
}
