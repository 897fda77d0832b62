using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>
/// A trigger zone that reacts when the hero has stood still in it for a moment, and again only after he has left it or when there is
/// something new. Of zones that overlap the nearest reacts, and during a fight only one that says so.
/// </summary>
public abstract class StandingTrigger : PlayerTrigger, IUpdate
{
    private const double SecondsToStand = 0.7;

    /// <summary>
    /// An enemy that has noticed the hero fights him if it is so near, or in his own range. Some shoot from 9 metres.
    /// </summary>
    private const float FightDistance = 10;

    private double _secondsStood;

    /// <summary>Whether the hero only has to stand still for the zone to react.</summary>
    public bool IsWaiting { get; private set; }

    /// <summary>Whether the zone has reacted to the hero since he last entered it.</summary>
    public bool HasReacted { get; private set; }

    /// <summary>Whether an enemy that has noticed the hero is near him.</summary>
    public static bool IsInFight => EnemiesManager.Instance.IsHeroInFight(Math.Max(FightDistance, Hero.ShootingController.AttackRange));

    private static PlayerController Hero => BattleController.Instance.PlayerController;

    private float Distance => Vector3.Distance(Transform.Position, Hero.Transform.Position);

    /// <summary>A person can have two zones, which are equally near.</summary>
    private bool IsNearest => Scenes.FindAll<StandingTrigger>().TrueForAll(other => !other.HasHero || other.Distance > Distance - 0.01f);

    /// <summary>Lets the zone react to the hero's next stop although he hasn't left it, because there is something new.</summary>
    public void ReactAgain()
    {
        if (!HasReacted)
            return;

        HasReacted = false;
        WaitForNextStop();
    }

    public void Update()
    {
        HasReacted &= HasHero;
        var canReact = HasHero && !HasReacted && Hero.BaseHealthCharacteristic.IsAlive && (AnswersInFight || !IsInFight);
        _secondsStood = canReact && !Hero.IsSteered ? _secondsStood + Time.Delta : 0;
        IsWaiting = canReact && _secondsStood >= 0;
        if (_secondsStood < SecondsToStand)
            return;

        if (!IsNearest)
        {
            WaitForNextStop();
            return;
        }

        HasReacted = true;
        OnPlayerStands();
    }

    /// <summary>For somebody who stands among monsters.</summary>
    protected virtual bool AnswersInFight => false;

    protected abstract void OnPlayerStands();

    /// <summary>Delays the reaction until the hero has walked and stopped again.</summary>
    protected void WaitForNextStop() => _secondsStood = double.NegativeInfinity;
}
