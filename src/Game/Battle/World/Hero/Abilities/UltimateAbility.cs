using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Abilities;

/// <summary>The hero's ultimate ability. While it runs, he has a higher maximum health, more damage and further abilities.</summary>
[Content]
public sealed class UltimateAbility
{
    private BattleManager _battleManager = null!;
    private EventManager _eventManager = null!;

    /// <summary>Share of the hero's usual maximum health that the ultimate adds to it.</summary>
    public float HealthBonus { get; set; }

    /// <summary>Share of the hero's usual damage that the ultimate adds.</summary>
    public float DamageBonus { get; set; }

    /// <summary>Ids of the abilities that the hero has while the ultimate runs.</summary>
    public List<string> Abilities { get; set; } = [];

    public void Init() => (_battleManager, _eventManager) = (GameCore.Instance.BattleManager, GameCore.Instance.EventManager);

    public void StartAbility()
    {
        Apply(HealthBonus, DamageBonus, Abilities);
        _eventManager.PushEvent<StartUltimateAbility>();
    }

    /// <summary>Ends all bonuses of the ultimate. Can also be called when it isn't running.</summary>
    public void StopAbility()
    {
        Apply(0, 0, []);
        _eventManager.PushEvent<StopUltimateAbility>();
    }

    private void Apply(float health, float damage, List<string> abilities)
    {
        _battleManager.Player.SetUltimateBonus(health, damage);
        _battleManager.AbilitySystem.Replace(AbilitySource.Ultimate, abilities);
    }
}
