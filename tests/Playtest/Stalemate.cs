using Embermoor.Battle.Actors.Enemies;

namespace Playtest;

/// <summary>Notices a fight that gets nowhere, as with an enemy across water, so that the bot walks on for a while.</summary>
internal sealed class Stalemate
{
    /// <summary>In decisions.</summary>
    private const int Patience = 40, Break = 20;

    private EnemyController? _enemy;
    private float _health;
    private int _decisions, _kills;

    /// <summary>Asked once for each decision in a fight.</summary>
    public bool IsReached(EnemyController enemy, int kills)
    {
        if (kills != _kills || enemy == _enemy && enemy.Model.Health < _health)
            _decisions = 0;
        (_enemy, _health, _kills) = (enemy, enemy.Model.Health, kills);
        return _decisions++ % (Patience + Break) >= Patience;
    }
}
