using Embermoor.Battle.Logic.ActiveEffects;

namespace Embermoor.Battle.Logic.Enemies;

public interface IEnemyResistible
{
    MobsResistsParams ResistsParams { get; }

    /// <summary>0 without a resistance.</summary>
    float GetResistValue(ActiveEffectKind effectKind);

    /// <summary>The status effects that it resists.</summary>
    List<ActiveEffectKind> GetActiveEffectKinds();
}
