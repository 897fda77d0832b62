using Embermoor.Engine;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>Plays a sender's clips, on the <see cref="ClipPlayer"/> beside it.</summary>
public class QuestSenderAnimationController : Component
{
    private const string TakeQuest = "TakeQuest";

    [Content] private string _completeQuest = "CompleteQuest";

    protected ClipPlayer Clips => Get<ClipPlayer>()!;

    public void PlayTakeQuestAnimation(Action onComplete) => Clips.Play(TakeQuest, onComplete);
    public void PlayCompleteQuestAnimation(Action onComplete) => Clips.Play(_completeQuest, onComplete);

    public virtual void ShowTakenQuestAnimation() { }
    public virtual void ShowCompletedQuestAnimation() { }
}

/// <summary>Also has poses for a sender whose quest was taken, or whose line was completed, before the scene was loaded.</summary>
public sealed class ExtraQuestSenderAnimationController : QuestSenderAnimationController
{
    [Content(Required = true)] private string _takenQuest = "";
    [Content(Required = true)] private string _completedQuest = "";

    public override void ShowTakenQuestAnimation() => Clips.Play(_takenQuest);
    public override void ShowCompletedQuestAnimation() => Clips.Play(_completedQuest);
}
