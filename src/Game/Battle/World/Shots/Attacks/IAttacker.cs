using System.Numerics;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>An enemy or an ally, as its attack components see it.</summary>
public interface IAttacker
{
    /// <summary>Whether the attacker acts at the moment. While it doesn't, its attacks wait.</summary>
    bool IsPlaying { get; }

    Vector3 TargetPosition { get; set; }

    CharacterController? Target { get; }

    /// <summary>Plays the attacker's own muzzle effect after a delay in seconds.</summary>
    void ShowShot(float delay) { }
    void PlayAttackSound() { }
}
