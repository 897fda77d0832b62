using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>
/// A trigger zone that reacts when the hero stops in it, and means it: he was walking towards its centre, stands right beside it, or stays
/// within touch. It reacts again after another step, unless that leads straight back, and ignores him if he only walks through or past.
/// </summary>
public abstract class StandingTrigger : PlayerTrigger
{
    private const double SecondsToStand = 0.25;

    /// <summary>The hero stands if he has moved less than this within <see cref="SecondsToStand"/>.</summary>
    private const float MostDrift = 0.3f;

    /// <summary>Distances at which the hero means the zone wherever he was going: at once, and if he stays.</summary>
    private const float Beside = 1.6f, WithinTouch = 2.7f;

    /// <summary>The same for a hero who hasn't walked since he was put down.</summary>
    private const float PutThere = 2.2f;

    /// <summary>While an enemy that has noticed the hero is so near, nothing opens over the fight.</summary>
    private const float FightDistance = 8;

    /// <summary>For how many times <see cref="SecondsToStand"/> the hero has to stand until he stays.</summary>
    private const int LooksToStay = 3;

    /// <summary>Cosines of the angle between the hero's way and the centre.</summary>
    private const float Towards = 0.7f, Back = -0.6f;

    /// <summary>Whoever has gone farther since the last reaction has not stepped back, but past or round the centre.</summary>
    private const float Step = 1.5f;

    private IDisposable? _nextLook;
    private Vector3 _lastPosition;
    private int _looksWhileStanding;
    private bool _hasHero;

    /// <summary>The way from the hero to the centre when the zone reacted last. Null if it hasn't since he came.</summary>
    private Vector3? _answeredWay;

    /// <summary>The walk whose end needs no reaction any more.</summary>
    private int? _settledWalk;

    /// <summary>Whether the zone has reacted to the hero since he came.</summary>
    public bool HasReacted => _answeredWay != null;

    private static PlayerController Hero => BattleController.Instance.PlayerController;
    private static Vector3 HeroPosition => Hero.Transform.Position;
    private Vector3 Way => (Transform.Position - HeroPosition) with { Y = 0 };

    protected abstract void OnPlayerStands();

    protected override void OnPlayerInTrigger()
    {
        (_hasHero, _answeredWay, _settledWalk, _looksWhileStanding) = (true, null, null, 0);
        LookAgain();
    }

    /// <summary>Delays the reaction until the hero has walked and stopped again.</summary>
    protected void WaitForNextStop() => _settledWalk = Hero.Walks;

    protected override void OnPlayerExitTrigger() => Forget();
    protected override void OnDisabled() => Forget();

    private void LookAgain()
    {
        _lastPosition = HeroPosition;
        _nextLook?.Dispose();
        _nextLook = After(SecondsToStand, Look);
    }

    private void Look()
    {
        // Whoever still runs, but against a post or a wall, wants to get on.
        var stands = !Hero.IsSteered && Vector3.Distance(_lastPosition, HeroPosition) < MostDrift;
        _looksWhileStanding = stands ? _looksWhileStanding + 1 : 0;
        LookAgain();
        if (!stands || _settledWalk == Hero.Walks || !IsMeant() || !IsNearest() || EnemiesManager.Instance.IsHeroInFight(FightDistance))
            return;

        (_answeredWay, _settledWalk) = (Way, Hero.Walks);
        OnPlayerStands();
    }

    private bool IsMeant()
    {
        var way = Way;
        var (distance, ahead) = (way.Length(), Vector3.Dot(way, Hero.Heading));
        // Whoever comes home from a game may be put down near somebody.
        if (Hero.Heading == Vector3.Zero)
            return distance < PutThere;

        if (ahead > Towards * distance)
            return true;

        var hasSteppedBack = ahead < Back * distance && _answeredWay is { } earlier && distance > earlier.Length()
            && Vector3.Distance(way, earlier) < Step;
        return !hasSteppedBack && distance < (_looksWhileStanding < LooksToStay ? Beside : WithinTouch);
    }

    /// <summary>Whether the hero means no nearer zone. Zones can overlap, but only one of them should react.</summary>
    private bool IsNearest()
    {
        var (hero, tolerance) = (HeroPosition, 0.05f);
        var distance = Vector3.Distance(hero, Transform.Position) - tolerance;
        return Scenes.FindAll<StandingTrigger>().TrueForAll(other => !other._hasHero
            || Vector3.Distance(hero, other.Transform.Position) >= distance
            || (other._settledWalk != Hero.Walks && !other.IsMeant()));
    }

    private void Forget()
    {
        _nextLook?.Dispose();
        (_nextLook, _hasHero) = (null, false);
    }
}
