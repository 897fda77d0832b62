using System.Numerics;

namespace Embermoor.Battle.World.Shots;

/// <param name="MaxAmountOnScene">How many minions of one kind may live at once.</param>
/// <param name="Position">Where the summoning projectile ended.</param>
public readonly record struct SummonMonsterEvent(int MaxAmountOnScene, Vector3 Position) : IEvent;
