using Embermoor.Engine;
using Embermoor.UI.Tutorial.Actions;
using Embermoor.UI.Tutorial.Conditions;

namespace Embermoor.UI.Tutorial.Steps;

public sealed class TutorialData : Asset
{
    /// <summary>All steps, in order. If several could start, the first one does.</summary>
    public List<StepData> Steps { get; set; } = [];
}

[Content]
public sealed class StepData
{
    public string StepName { get; set; } = "";

    /// <summary>Saves the progress when this step is completed, including the steps before it that are not saved yet.</summary>
    public bool Save { get; set; }

    /// <summary>Conditions that all have to be true for the step to start, and to remain the current one.</summary>
    public List<ConditionBaseData> ActivatedConditions { get; set; } = [];

    public List<ActionBaseData> ActivatedActions { get; set; } = [];
    public List<ConditionBaseData> CompletedConditions { get; set; } = [];

    /// <summary>
    /// Only for the last step of a sequence. If all of these are true, the player knows the subject already, and the whole sequence counts
    /// as completed.
    /// </summary>
    public List<ConditionBaseData> KnownConditions { get; set; } = [];

    /// <summary>Names of the steps that have to be repeated if this step is interrupted.</summary>
    public List<string> StepsToBreak { get; set; } = [];
}
