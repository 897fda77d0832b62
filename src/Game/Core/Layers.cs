using Embermoor.Engine;

namespace Embermoor.Core;

/// <summary>Layers that code asks for, by the names in <c>content/Layers.xml</c>.</summary>
public static class Layers
{
    public static int PlayerLayer => field > 0 ? field : field = LayerTable.Parse("Player");
    public static int EnemyLayer => field > 0 ? field : field = LayerTable.Parse("Enemy");
    public static int EnemyIgnoreObstacleLayer => field > 0 ? field : field = LayerTable.Parse("EnemyIgnoreObstacle");
    public static int EnemyIgnoreEnemyLayer => field > 0 ? field : field = LayerTable.Parse("EnemyIgnoreEnemy");
    public static int ObstacleLayer => field > 0 ? field : field = LayerTable.Parse("Obstacle");
    public static int FrameLayer => field > 0 ? field : field = LayerTable.Parse("Frame");
    public static int BreakableObjectLayer => field > 0 ? field : field = LayerTable.Parse("BreakableObject");
    public static int PlayerProjectileLayer => field > 0 ? field : field = LayerTable.Parse("PlayerProjectile");
    public static int EnemyProjectileLayer => field > 0 ? field : field = LayerTable.Parse("EnemyProjectile");
    public static int CollisionWithPlayer => field > 0 ? field : field = LayerTable.Parse("CollisionWithPlayer");
    public static int CollisionWithEnemy => field > 0 ? field : field = LayerTable.Parse("CollisionWithEnemy");
    public static int PlayerWalkingLayer => field > 0 ? field : field = LayerTable.Parse("PlayerWalking");
    public static int PlayerWallWalkingLayer => field > 0 ? field : field = LayerTable.Parse("PlayerWallWalking");
    public static int PlayerWaterWalkingLayer => field > 0 ? field : field = LayerTable.Parse("PlayerWaterWalking");
    public static int PlayerWallAndWaterWalkingLayer => field > 0 ? field : field = LayerTable.Parse("PlayerWallAndWaterWalking");

    public static LayerMask PlayerMask => field.Bits != 0 ? field : field = LayerMask.Parse("Player");
    public static LayerMask FrameMask => field.Bits != 0 ? field : field = LayerMask.Parse("Frame");
    public static LayerMask ObstacleMask => field.Bits != 0 ? field : field = LayerMask.Parse("Obstacle Frame");
    public static LayerMask EnemyMask => field.Bits != 0 ? field : field = LayerMask.Parse("Enemy EnemyIgnoreObstacle EnemyIgnoreEnemy");
    public static LayerMask EnemyAndBreakableObjectMask => field.Bits != 0 ? field : field = EnemyMask | LayerMask.Parse("BreakableObject");

    public static bool IsEnemy(int layer) => EnemyMask.Contains(layer);
}
