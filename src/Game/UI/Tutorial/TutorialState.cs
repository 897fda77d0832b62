using Embermoor.Core.Balance;
using Embermoor.UI.Tutorial.Abilities;
using Newtonsoft.Json;

namespace Embermoor.UI.Tutorial;

public sealed class TutorialState : TrackingState
{
    public List<string> CompletedSteps { get; init; } = [];
    public bool OnceLeavingToMenu { get; set; }
    public bool IsFirstSession { get; set; } = true;

    /// <summary>
    /// The ability that the player picked from each of the tutorial's fixed offers, by the id of the <see cref="TutorialAbilityPool"/>.
    /// </summary>
    [JsonProperty("RecievedAbilities")]
    public Dictionary<int, TutorialAbility> ReceivedAbilities { get; init; } = [];

    public int LastSelectedPool { get; set; }
    public TutorialAbilityVariant? LastSelectedVariant { get; set; }

    /// <summary>The people whom the hero has reached and the gates that he has opened, by their objects' names.</summary>
    public HashSet<string> VisitedNpc { get; init; } = [];

    public HashSet<string> ShownNPCArrows { get; init; } = [];
}

public sealed class TutorialDefinition : IDefinition
{
    public required EntityLookup<TutorialStepLocksData> StepLocksData { get; init; }
}

/// <summary>Says whether a tutorial step is locked. The id is the step's name, and locked steps are left out.</summary>
[SheetPageRef("TutorialStepsLock")]
public sealed class TutorialStepLocksData : Entity
{
    [JsonProperty("is_locked")]
    public bool IsLocked { get; init; }
}
