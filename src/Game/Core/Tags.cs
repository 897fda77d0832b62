namespace Embermoor.Core;

/// <summary>Tags that code asks for, as content writes them.</summary>
public static class Tags
{
    public const string Player = "Player";
    public const string PlayerShield = "PlayerShield";
    public const string BreakableObject = "BreakableObject";
    public const string Enemy = "Enemy";
    public const string Pet = "Pet";

    /// <summary>Tag of a physical body that black holes don't pull, meant for projectiles.</summary>
    public const string Missile = "Missile";
}
