using Embermoor.Battle.World.Stage;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>The zone in which a visitor answers the hero.</summary>
public sealed class VisitorTrigger : StandingTrigger
{
    public event Action? OnHeroStands;

    protected override bool AnswersInFight => true;

    protected override void OnPlayerStands() => OnHeroStands?.Invoke();
}
