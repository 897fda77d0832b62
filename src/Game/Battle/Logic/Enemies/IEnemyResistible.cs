using Embermoor.Battle.Logic.ActiveEffects;

namespace Embermoor.Battle.Logic.Enemies;

public interface IEnemyResistible
{
    MobsResistsParams ResistsParams { get; }

    /// <summary>The share of a status effect's damage that the enemy doesn't take; 0 if it has no resistance.</summary>
    float GetResistValue(ActiveEffectKind effectKind);

    /// <summary>The kinds of status effects that the enemy resists.</summary>
    List<ActiveEffectKind> GetActiveEffectKinds();
}
