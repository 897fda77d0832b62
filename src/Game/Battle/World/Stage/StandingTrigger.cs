using System.Numerics;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>A trigger zone that reacts once each time the hero enters and stops. It ignores him if he only walks through.</summary>
public abstract class StandingTrigger : PlayerTrigger
{
    private const double SecondsToStand = 0.25;

    /// <summary>The hero stands if he has moved less than this within <see cref="SecondsToStand"/>.</summary>
    private const float MostDrift = 0.3f;

    private IDisposable? _nextLook;
    private Vector3 _lastPosition;
    private bool _hasHero, _hasStood;

    private static PlayerController Hero => BattleController.Instance.PlayerController;
    private static Vector3 HeroPosition => Hero.Transform.Position;

    protected abstract void OnPlayerStands();

    protected override void OnPlayerInTrigger()
    {
        (_hasHero, _hasStood) = (true, false);
        LookAgain();
    }

    /// <summary>Delays the reaction until the hero has moved and stopped again. Does nothing if the zone has already reacted.</summary>
    protected void WaitForNextStop()
    {
        if (_nextLook == null)
            return;

        _hasStood = true;
        LookAgain();
    }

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
        if (stands && !_hasStood && IsNearest())
        {
            _nextLook = null;
            OnPlayerStands();
            return;
        }

        _hasStood = stands;
        LookAgain();
    }

    /// <summary>Whether no other zone around the hero is nearer. Zones can overlap, but only one of them should react.</summary>
    private bool IsNearest()
    {
        var (hero, tolerance) = (HeroPosition, 0.05f);
        var distance = Vector3.Distance(hero, Transform.Position) - tolerance;
        return Scenes.FindAll<StandingTrigger>().TrueForAll(
            other => !other._hasHero || Vector3.Distance(hero, other.Transform.Position) >= distance);
    }

    private void Forget()
    {
        _nextLook?.Dispose();
        (_nextLook, _hasHero) = (null, false);
    }
}
