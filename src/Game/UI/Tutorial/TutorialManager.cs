using System.Diagnostics.CodeAnalysis;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Core.Startup;

namespace Embermoor.UI.Tutorial;

public sealed class TutorialState : TrackingState
{
    /// <summary>The people whom the hero has reached and the gates that he has opened, by their objects' names.</summary>
    public HashSet<string> VisitedNpc { get; init; } = [];
}

/// <summary>Remembers where the hero has been. There is no tutorial yet: all offers are random.</summary>
public sealed partial class TutorialManager(IStateProvider state, ILog log, EventManager eventManager, MainConfig config)
    : StateManager<TutorialState>(state, log, eventManager), ITutorialManager
{
    public bool IsFirstSession => false;

    public bool IsNpcVisited(string name) => _state.VisitedNpc.Contains(name);

    public void VisitNpc(string name)
    {
        if (_state.VisitedNpc.Add(name))
            MarkStateChanged();
    }

    public bool CanReceiveTutorialAbilities() => false;

    public bool TryGetAbilities(AbilityHolder holder, [NotNullWhen(true)] out IReadOnlyList<string>? abilities)
    {
        abilities = null;
        return false;
    }

    public void AbilitySelected(string abilityId) { }

    public void OnStageStarted() { }

    protected override void CreateNewState() => _state = new TutorialState();
}
