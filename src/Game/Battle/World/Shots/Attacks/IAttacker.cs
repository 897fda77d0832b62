using System.Numerics;

namespace Embermoor.Battle.World.Shots.Attacks;

/// <summary>What its attacks ask of an enemy.</summary>
public interface IAttacker
{
    /// <summary>While it is false, the enemy's attacks wait.</summary>
    bool IsPlaying { get; }

    /// <summary>What it aims at.</summary>
    Vector3 TargetPosition { get; set; }

    CharacterController? Target { get; }

    /// <summary>The enemy's own muzzle effect, after so many seconds.</summary>
    void ShowShot(float delay) { }
    void PlayAttackSound() { }
}
