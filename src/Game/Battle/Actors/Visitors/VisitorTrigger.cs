using Embermoor.Battle.World.Stage;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>The zone in which a visitor answers the hero.</summary>
public sealed class VisitorTrigger : StandingTrigger
{
    /// <summary>Whoever is in the zone so soon after the visitor has appeared hasn't walked up to him.</summary>
    private const double SecondsToAppear = 0.2;

    private double _appearedAt;

    public event Action? OnHeroStands;

    protected override bool AnswersInFight => true;

    protected override void OnPlayerStands() => OnHeroStands?.Invoke();

    protected override void OnEnabled() => _appearedAt = Clock.Game.Seconds;

    protected override void OnPlayerInTrigger()
    {
        base.OnPlayerInTrigger();

        // A boss may fall while the hero stands right there, and the window would open over the spoils.
        if (Clock.Game.Seconds - _appearedAt < SecondsToAppear)
            WaitForNextStop();
    }
}
