using System.Numerics;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>
/// A trigger zone that reacts when the hero stops in it, and means it: he was walking towards its centre, or stands right beside it. It
/// reacts again after another step that doesn't lead away, and ignores him if he only walks through or past.
/// </summary>
public abstract class StandingTrigger : PlayerTrigger
{
    private const double SecondsToStand = 0.25;

    /// <summary>The hero stands if he has moved less than this within <see cref="SecondsToStand"/>.</summary>
    private const float MostDrift = 0.3f;

    private const float Beside = 1.6f;

    /// <summary>Cosines of the angle between the hero's way and the centre.</summary>
    private const float Towards = 0.5f, Away = -0.3f;

    private IDisposable? _nextLook;
    private Vector3 _lastPosition;
    private bool _hasHero, _hasReacted;

    /// <summary>The walk whose end needs no reaction any more.</summary>
    private int? _settledWalk;

    private static PlayerController Hero => BattleController.Instance.PlayerController;
    private static Vector3 HeroPosition => Hero.Transform.Position;

    protected abstract void OnPlayerStands();

    protected override void OnPlayerInTrigger()
    {
        (_hasHero, _hasReacted, _settledWalk) = (true, false, null);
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
        LookAgain();
        if (!stands || _settledWalk == Hero.Walks || !IsMeant() || !IsNearest())
            return;

        (_hasReacted, _settledWalk) = (true, Hero.Walks);
        OnPlayerStands();
    }

    private bool IsMeant()
    {
        var way = (Transform.Position - HeroPosition) with { Y = 0 };
        var (distance, ahead) = (way.Length(), Vector3.Dot(way, Hero.Heading));
        return Hero.Heading == Vector3.Zero
            || ahead > Towards * distance
            || (distance < Beside && (!_hasReacted || ahead > Away * distance));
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
