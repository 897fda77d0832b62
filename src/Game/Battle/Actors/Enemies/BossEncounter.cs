using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Begins the fight with a boss of the wilds when the hero comes near, and ends it when he has left.</summary>
public sealed class BossEncounter : Component, IUpdate
{
    /// <summary>Distance to the hero at which the encounter begins.</summary>
    [Content] private float _startDistance = 12;

    /// <summary>Distance to the hero at which the encounter ends.</summary>
    [Content] private float _endDistance = 22;

    private EnemyController _boss = null!;
    private bool _isOn;

    public void Update()
    {
        var hero = EnemiesManager.Instance.Hero;
        var distance = Vector3.Distance(hero.Transform.Position, Transform.Position);
        Set(_boss.IsAlive && hero.BaseHealthCharacteristic.IsAlive && distance < (_isOn ? _endDistance : _startDistance));
    }

    protected override void OnCreated() => _boss = Get<EnemyController>()!;
    protected override void OnDisabled() => Set(false);

    private void Set(bool isOn)
    {
        if (isOn == _isOn)
            return;

        _isOn = isOn;
        _boss.SetEncountered(isOn);
    }
}
