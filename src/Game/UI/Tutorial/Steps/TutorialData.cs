using Embermoor.Engine;
using Embermoor.UI.Tutorial.Actions;
using Embermoor.UI.Tutorial.Conditions;

namespace Embermoor.UI.Tutorial.Steps;

public sealed class TutorialData : Asset
{
    /// <summary>Of two steps that could start, the earlier one does.</summary>
    public List<StepData> Steps { get; set; } = [];
}

[Content]
public sealed class StepData
{
    public string StepName { get; set; } = "";

    /// <summary>Completing it saves it, and all unsaved steps before it.</summary>
    public bool Save { get; set; }

    /// <summary>All must hold for the step to start, and to stay current.</summary>
    public List<ConditionBaseData> ActivatedConditions { get; set; } = [];

    public List<ActionBaseData> ActivatedActions { get; set; } = [];
    public List<ConditionBaseData> CompletedConditions { get; set; } = [];

    /// <summary>For a story's last step: whenever these hold, the player knows it already, and the whole story is completed.</summary>
    public List<ConditionBaseData> KnownConditions { get; set; } = [];

    /// <summary>These run again if this step breaks off.</summary>
    public List<string> StepsToBreak { get; set; } = [];
}
