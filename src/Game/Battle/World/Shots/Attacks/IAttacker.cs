using System.Numerics;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>What its attacks ask of an enemy or an ally.</summary>
public interface IAttacker
{
    /// <summary>While it is false, its attacks wait.</summary>
    bool IsPlaying { get; }

    /// <summary>What it aims at.</summary>
    Vector3 TargetPosition { get; set; }

    CharacterController? Target { get; }

    /// <summary>Its own muzzle effect, after so many seconds.</summary>
    void ShowShot(float delay) { }
    void PlayAttackSound() { }
}
