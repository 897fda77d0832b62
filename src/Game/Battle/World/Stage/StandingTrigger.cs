using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>
/// A trigger zone that reacts when the hero stops in it, and means it: he was walking up to its centre, stays beside it, or comes near and
/// waits. Then it rests until he has gone away, or has stopped at another one, and comes back. It ignores him if he only walks through or
/// past, also with a short stop.
/// </summary>
public abstract class StandingTrigger : PlayerTrigger
{
    private const double SecondsToStand = 0.25;

    /// <summary>The hero stands if he has moved less than this within <see cref="SecondsToStand"/>.</summary>
    private const float MostDrift = 0.3f;

    /// <summary>Distances at which the hero means the zone: with any stop, if he stays, and if he comes and waits.</summary>
    private const float Touching = 1, Beside = 1.8f, Near = 2.6f;

    /// <summary>The same for a hero who hasn't walked since he was put down.</summary>
    private const float PutThere = 2.2f;

    /// <summary>Cosines of the widest angle between the centre and the way of a hero who walks up to it, and who comes near it.</summary>
    private const float Towards = 0.8f, RoughlyTowards = 0.4f;

    /// <summary>Whoever is so far from the centre has gone away.</summary>
    private const float Gone = 3.5f;

    /// <summary>While an enemy that has noticed the hero is so near, nothing opens over the fight.</summary>
    private const float FightDistance = 8;

    /// <summary>For how many times <see cref="SecondsToStand"/> he has to stand: put there, after walking up, beside, and near.</summary>
    private const int LooksWhenPut = 1, LooksWhenThere = 2, LooksToStay = 5, LooksToWait = 8;

    private IDisposable? _nextLook;
    private Vector3 _lastPosition;
    private int _looksWhileStanding;
    private bool _hasHero;

    /// <summary>The walk whose end needs no reaction any more.</summary>
    private int? _settledWalk;

    /// <summary>Whether the zone has reacted to the hero since he came.</summary>
    public bool HasReacted { get; private set; }

    private static PlayerController Hero => BattleController.Instance.PlayerController;
    private static Vector3 HeroPosition => Hero.Transform.Position;
    private Vector3 Way => (Transform.Position - HeroPosition) with { Y = 0 };
    private float Distance => Way.Length();

    protected abstract void OnPlayerStands();

    protected override void OnPlayerInTrigger()
    {
        (_hasHero, _settledWalk, _looksWhileStanding) = (true, null, 0);
        LookAgain();
    }

    /// <summary>Delays the reaction until the hero has walked and stopped again.</summary>
    protected void WaitForNextStop() => _settledWalk = Hero.Walks;

    protected override void OnPlayerExitTrigger()
    {
        _hasHero = false;
        // A teleport may bring him back before the next look.
        HasReacted &= Distance < Gone;
    }

    protected override void OnDisabled()
    {
        _nextLook?.Dispose();
        (_nextLook, _hasHero, HasReacted) = (null, false, false);
    }

    private void LookAgain()
    {
        _lastPosition = HeroPosition;
        _nextLook?.Dispose();
        _nextLook = After(SecondsToStand, Look);
    }

    private void Look()
    {
        HasReacted &= Distance < Gone;
        if (!_hasHero && !HasReacted)
            return;

        // Whoever still runs, but against a post or a wall, wants to get on.
        var stands = !Hero.IsSteered && Vector3.Distance(_lastPosition, HeroPosition) < MostDrift;
        _looksWhileStanding = stands ? _looksWhileStanding + 1 : 0;
        LookAgain();
        if (!_hasHero || HasReacted || _settledWalk == Hero.Walks || GetLooksNeeded() is not { } needed || _looksWhileStanding < needed)
            return;

        var others = Scenes.FindAll<StandingTrigger>().FindAll(other => other != this && !IsAtSamePlace(other));
        if (others.Exists(other => other.GoesBefore(this, needed)) || EnemiesManager.Instance.IsHeroInFight(FightDistance))
            return;

        others.ForEach(other => other.HasReacted = false);
        HasReacted = true;
        OnPlayerStands();
    }

    /// <summary>How long the hero has to stand here until he means the zone. Null if he doesn't, however long he stands.</summary>
    private int? GetLooksNeeded()
    {
        var (distance, heading) = (Distance, Hero.Heading);
        // Whoever comes home from a game may be put down near somebody.
        if (heading == Vector3.Zero)
            return distance < PutThere ? LooksWhenPut : null;

        var ahead = Vector3.Dot(Way, heading) / distance;
        if (distance < Touching || ahead > Towards)
            return LooksWhenThere;

        return distance < Beside ? LooksToStay : distance < Near && ahead > RoughlyTowards ? LooksToWait : null;
    }

    /// <summary>
    /// Whether the hero is nearer to this zone, and means it no less or has just been answered by it. Zones can overlap, but only one of
    /// them should react.
    /// </summary>
    private bool GoesBefore(StandingTrigger other, int looksForOther) =>
        _hasHero && Distance < other.Distance && (HasReacted || GetLooksNeeded() <= looksForOther);

    /// <summary>Whether both belong to the same person.</summary>
    private bool IsAtSamePlace(StandingTrigger other) => Vector3.Distance(Transform.Position, other.Transform.Position) < 0.5f;
}
