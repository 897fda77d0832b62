using System.Diagnostics.CodeAnalysis;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Core.Startup;

namespace Embermoor.UI.Tutorial;

/// <summary>There is no tutorial yet: all offers are random.</summary>
public sealed class TutorialManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager), ITutorialManager
{
    public bool IsFirstSession => false;

    public bool CanReceiveTutorialAbilities() => false;

    public bool TryGetAbilities(AbilityHolder holder, [NotNullWhen(true)] out IReadOnlyList<string>? abilities)
    {
        abilities = null;
        return false;
    }

    public void AbilitySelected(string abilityId) { }

    public void OnStageStarted() { }
}
