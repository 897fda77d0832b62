using System.Numerics;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>A zone that answers once each time the hero comes in and stops there. Who only walks through is left in peace.</summary>
public abstract class StandingTrigger : PlayerTrigger
{
    private const double SecondsToStand = 0.25;

    /// <summary>In that time. A walking hero gets four times as far.</summary>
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

    /// <summary>If it hasn't answered yet, it does so when he has moved and stops again.</summary>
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

    /// <summary>Neighbours' zones overlap, and one window is enough.</summary>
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
