using Embermoor.Battle.Logic.Run;

namespace Embermoor.UI.Tutorial.Conditions;

public sealed class ConditionCompletedStepData : ConditionBaseData
{
    public string StepName { get; set; } = "";
    public override bool IsNullOrEmpty => StepName.Length == 0;

    public override bool CheckCondition(ConditionContext context) => context.Tutorial.CompletedSteps.Contains(StepName);
}

public sealed class ConditionNotFinishedStepData : ConditionBaseData
{
    public string StepName { get; set; } = "";
    public override bool IsNullOrEmpty => StepName.Length == 0;

    public override bool CheckCondition(ConditionContext context) => !context.Tutorial.CompletedSteps.Contains(StepName);
}

public sealed class ConditionSufficientLevelData : ConditionBaseData
{
    public int Level { get; set; }
    public override bool IsNullOrEmpty => Level < 0;

    // There is no progression yet when the condition is first checked, before the run has started.
    public override bool CheckCondition(ConditionContext context) => context.Get<BattleManager>().Progression?.Level >= Level;
}

public sealed class ConditionBattleStageStartData : ConditionBaseData
{
    public int StageId { get; set; }
    public override bool IsNullOrEmpty => StageId < 0;

    public override bool CheckCondition(ConditionContext context) => context.Get<BattleManager>().CurrentStage == StageId;
}

public sealed class ConditionBattleStageFinishData : ConditionBaseData
{
    public int StageId { get; set; }
    public override bool IsNullOrEmpty => StageId < 0;

    public override bool CheckCondition(ConditionContext context) => context.Tutorial.StageCompleted == StageId;
}
