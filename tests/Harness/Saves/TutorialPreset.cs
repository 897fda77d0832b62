using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Tutorial.Steps;

namespace Harness.Saves;

internal sealed class TutorialPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        foreach (var step in Content.Load<TutorialData>("TutorialSteps")!.Steps)
            game.TutorialManager.CompleteStep(step.StepName);
    }
}
