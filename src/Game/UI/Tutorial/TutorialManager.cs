using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.UI.Tutorial.Steps;

namespace Embermoor.UI.Tutorial;

/// <summary>
/// Runs the tutorial. The current step is the first one that isn't completed and whose conditions are true, which is checked whenever a
/// fact is reported. Completed steps are saved in groups, so that a sequence starts again after a restart of the game.
/// </summary>
public sealed partial class TutorialManager(
    IStateProvider state, ILog log, EventManager eventManager, BattleManager battle, IServiceProvider services, MainConfig config,
    TutorialDefinition definition) : StateManager<TutorialState>(state, log, eventManager), ITutorialManager
{
    private readonly List<TutorialStep> _steps = [];
    private readonly List<string> _unsavedSteps = [];

    public event Action<TutorialStep>? Started, Completed, Break;

    public bool IsEnable { get; set; } = config.EnableTutorial;
    public TutorialStep? CurrentStep { get; private set; }
    public IEnumerable<string> CompletedSteps => _state.CompletedSteps.Concat(_unsavedSteps);

    /// <summary>Loads the steps. Only the first call has an effect, until the game ends.</summary>
    public void LoadSteps(TutorialData data)
    {
        if (!IsEnable)
            return;

        if (_steps.Count == 0)
        {
            _steps.AddRange(
                from step in data.Steps
                where !(definition.StepLocksData.TryGetValue(step.StepName, out var row) && row.IsLocked)
                select new TutorialStep(step, _state.CompletedSteps.Contains(step.StepName), new(this, services)));
            DisableWhenFinished();
        }

        if (CurrentStep == null)
            UpdateStep();
    }

    public void UpdateStep()
    {
        if (!IsEnable)
            return;

        CompleteKnownStories();
        if (CurrentStep is { } step)
        {
            if (step.CheckCompletedCondition())
            {
                CurrentStep = null;
                Complete(step);
                if (step.Save)
                    StateProvider.Save(async: true);
            }
            else if (!step.CheckActivatedCondition())
            {
                BreakCurrentState();
            }
        }

        if (CurrentStep == null && _steps.Find(next => !next.IsCompleted && next.CheckActivatedCondition()) is { } first)
        {
            CurrentStep = first;
            Started?.Invoke(first);
        }

        ClickedObject = "";
    }

    /// <summary>Completes a step whatever its conditions say.</summary>
    public void CompleteStep(string name)
    {
        if (!IsEnable || _steps.Find(step => step.StepName == name) is not { } found)
            return;

        if (found == CurrentStep)
            CurrentStep = null;
        Complete(found);
    }

    public void BreakCurrentState()
    {
        if (CurrentStep is { } current)
        {
            foreach (var name in current.StepsToBreak)
            {
                _unsavedSteps.Remove(name);
                if (_state.CompletedSteps.Remove(name))
                    Save();
                _steps.Find(step => step.StepName == name)?.OnBreak();
            }

            CurrentStep = null;
            Break?.Invoke(current);
        }

        UpdateStep();
    }

    public void OnStageStarted() => UpdateStep();

    protected override void CreateNewState() => _state = new TutorialState();

    /// <summary>Completes the steps that explain something the player has already done on his own.</summary>
    private void CompleteKnownStories()
    {
        foreach (var last in _steps)
        {
            if (last.IsCompleted || last == CurrentStep || !last.CheckKnownCondition())
                continue;

            foreach (var step in _steps.Where(step => !step.IsCompleted && last.StepsToBreak.Contains(step.StepName)).Append(last))
                CompleteStep(step.StepName);

            StateProvider.Save(async: true);
        }
    }

    private void Complete(TutorialStep step)
    {
        step.OnCompleted();
        _unsavedSteps.Add(step.StepName);
        if (step.Save)
        {
            _state.CompletedSteps.AddRange(_unsavedSteps);
            _unsavedSteps.Clear();
            Save();
            DisableWhenFinished();
        }

        Completed?.Invoke(step);
    }

    private void DisableWhenFinished() => IsEnable = _steps.Exists(step => !step.IsCompleted);
}
