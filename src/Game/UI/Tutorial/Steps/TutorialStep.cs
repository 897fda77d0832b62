using Embermoor.UI.Tutorial.Actions;
using Embermoor.UI.Tutorial.Conditions;

namespace Embermoor.UI.Tutorial.Steps;

/// <summary>
/// A step of the tutorial while the game runs, created from its <see cref="StepData"/>. Conditions and actions that are empty are left out.
/// </summary>
public sealed class TutorialStep(StepData data, bool isCompleted, ConditionContext context)
{
    public string StepName => data.StepName;
    public bool Save => data.Save;
    public IReadOnlyList<string> StepsToBreak => data.StepsToBreak;
    public bool IsCompleted { get; private set; } = isCompleted;

    public IReadOnlyList<IActionBase> ActivatedAction { get; } =
        [.. data.ActivatedActions.Where(action => !action.IsNullOrEmpty).Select(action => action.CreateAction())];

    public void OnCompleted() => IsCompleted = true;
    public void OnBreak() => IsCompleted = false;
    public bool CheckActivatedCondition() => AllHold(data.ActivatedConditions);
    public bool CheckCompletedCondition() => AllHold(data.CompletedConditions);
    public bool CheckKnownCondition() => data.KnownConditions.Count > 0 && AllHold(data.KnownConditions);

    private bool AllHold(List<ConditionBaseData> conditions)
    {
        foreach (var condition in conditions)
        {
            if (!condition.IsNullOrEmpty && !condition.CheckCondition(context))
                return false;
        }

        return true;
    }
}
