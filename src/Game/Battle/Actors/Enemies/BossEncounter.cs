using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Begins the fight with a boss of the wilds when the hero comes near, and ends it when he has left.</summary>
public sealed class BossEncounter : Component, IUpdate
{
    /// <summary>Distance to the hero at which the encounter ends.</summary>
    public const float EndDistance = 22;

    /// <summary>Distance to the hero at which he is told about the boss.</summary>
    [Content] private float _warningDistance = 20;

    /// <summary>Distance to the hero at which the encounter begins, unless he shoots at the boss from farther away.</summary>
    [Content] private float _startDistance = 12;

    private EnemyController _boss = null!;
    private bool _isOn, _hasWarned;

    public void Update()
    {
        var hero = EnemiesManager.Instance.Hero;
        var distance = Vector3.Distance(hero.Transform.Position, Transform.Position);
        var canFight = _boss.IsAlive && hero.BaseHealthCharacteristic.IsAlive;
        Set(canFight && distance < (_isOn ? EndDistance : _boss.IsRoused ? EnemyController.LongestChase : _startDistance));
        if (canFight && !_hasWarned && !_boss.IsHunter && distance < _warningDistance)
            GameCore.Instance.EventManager.PushEvent(new BossNearEvent(_boss));

        _hasWarned = canFight && distance < (_hasWarned ? EndDistance : _warningDistance);
    }

    protected override void OnCreated() => _boss = Get<EnemyController>()!;

    protected override void OnDisabled()
    {
        _hasWarned = false;
        Set(false);
    }

    private void Set(bool isOn)
    {
        if (isOn == _isOn)
            return;

        _isOn = isOn;
        _boss.SetEncountered(isOn);
    }
}
