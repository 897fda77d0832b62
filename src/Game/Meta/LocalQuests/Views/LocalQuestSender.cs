using Embermoor.Battle.World.Stage;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>Somebody who gives the hero a quest when he walks up, and pays when he comes back. Between two quests he has no mark.</summary>
public sealed class LocalQuestSender : PlayerTrigger
{
    /// <summary>The sender's id, such as "giver_c1". "{c}" in it stands for the chapter's number.</summary>
    [Content(Required = true)] private string _id = "";
    [Content(Required = true)] private LocalQuestUI _localQuestUI = null!;
    [Content(Required = true)] private SceneObject _senderModel = null!;
    [Content(Required = true)] private SceneObject _senderOutline = null!;
    [Content(Required = true)] private QuestSenderAnimationController _animations = null!;

    private LocalQuestsController? _controller;

    /// <summary>Shows the sender's new state when the running animation ends. Null if another state was shown meanwhile.</summary>
    private Action? _nextLook;

    public int SenderHash { get; private set; }

    private LocalQuestsManager Manager => _controller!.LocalQuestsManager;

    public void ShowActiveQuest()
    {
        _localQuestUI.ShowActiveQuest();
        SetLook(outline: true, model: true);
    }

    public void ShowAwaitingQuest()
    {
        _localQuestUI.ShowAwaitingQuest();
        SetLook(outline: true, model: true);
    }

    public void ShowPassiveQuest(bool animated)
    {
        if (animated)
        {
            _nextLook = () => ShowPassiveQuest(animated: false);
            AudioController.Instance.PlaySound(UISounds.NpcStart);
            _animations.PlayTakeQuestAnimation(ShowNextLook);
            return;
        }

        _localQuestUI.ShowPassiveQuest();
        SetLook(outline: false, model: true);
    }

    public void HideActivityStatus(bool animated)
    {
        if (animated)
        {
            _nextLook = () => HideActivityStatus(animated: false);
            AudioController.Instance.PlaySound(UISounds.NpcAcept);
            _animations.PlayCompleteQuestAnimation(ShowNextLook);
            return;
        }

        _localQuestUI.HideQuestActivityVisual();
        SetLook(outline: false, model: false);
    }

    public void DeactivateOnCompleteSenderQuestsLine()
    {
        Object.Active = false;
        _localQuestUI.ShowNoneLeft();
    }

    public void UpdateProgress(LocalQuestsData? quest, IReadOnlyDictionary<string, int>? progress) =>
        _localQuestUI.ShowInfo(quest, progress);

    /// <summary>Speaks to a hero who stands here already, a moment after there is something new to hand in or to take.</summary>
    public void TellNews() => After(Manager.TimeToAutoCompletingTakeQuest, () =>
    {
        if (HasHero)
            OnHeroArrived();
    });

    protected override void OnStarted()
    {
        base.OnStarted();
        SenderHash = HashHelper.ComputeIdHash(ChapterIds.Resolve(_id));
        RegisterAsync().Forget(this);
    }

    protected override void OnDestroyed() => _controller?.RemoveSender(this);

    private async Task RegisterAsync()
    {
        await Frame.End(UntilDestroyed);
        _controller = LocalQuestsController.Instance;
        _controller.AddSender(this);
        OnPlayerEnter += OnHeroArrived;
        EventManager.SubscribeTo<DeactivateSenderQuestsEvent>(OnDeactivated);
        EventManager.SubscribeTo<ActivateSenderQuestsEvent>(OnActivated);
        EventManager.SubscribeTo<ReturnToBaseEvent>(OnReturnToBase);
        await Frame.End(UntilDestroyed);
        CheckAvailableQuests();
    }

    private void CheckAvailableQuests()
    {
        if (Manager.IsSenderQuestsLineCompleted(SenderHash))
        {
            DeactivateOnCompleteSenderQuestsLine();
            _animations.ShowCompletedQuestAnimation();
        }
        else if (Manager.IsQuestCompleted(SenderHash, out _))
        {
            ShowActiveQuest();
        }
        else if (Manager.IsSenderHasCurrentQuest(SenderHash))
        {
            ShowPassiveQuest(animated: false);
            _animations.ShowTakenQuestAnimation();
        }
        else if (Manager.IsSenderActiveByTimerAndLevel(SenderHash))
        {
            ShowAwaitingQuest();
        }
        else
        {
            HideActivityStatus(animated: false);
            _localQuestUI.StartTickTimerUntilNextQuest(SenderHash);
        }
    }

    private void OnHeroArrived()
    {
        // The hero may have the items already. Then the quest completes a moment later.
        if (UpdateQuest() is { QuestType: LocalQuestType.Take })
            After(Manager.TimeToAutoCompletingTakeQuest, () => UpdateQuest());
    }

    private LocalQuestsData? UpdateQuest()
    {
        Manager.TryCompleteQuest(SenderHash);
        Manager.TryStartQuest(SenderHash, out var quest, out var progress);
        UpdateProgress(quest, progress);
        return quest;
    }

    private void OnDeactivated(DeactivateSenderQuestsEvent e)
    {
        if (e.SenderHash == SenderHash && !Manager.IsSenderQuestsLineCompleted(SenderHash))
            _localQuestUI.StartTickTimerUntilNextQuest(SenderHash);
    }

    private void OnActivated(ActivateSenderQuestsEvent e)
    {
        if (e.SenderHash != SenderHash)
            return;

        ShowAwaitingQuest();
        TellNews();
    }

    // The hero may have won the game since the sender's last quest.
    private void OnReturnToBase(ReturnToBaseEvent e)
    {
        if (Manager.IsSenderQuestsLineCompleted(SenderHash))
            _localQuestUI.ShowNoneLeft();
    }

    private void ShowNextLook() => _nextLook?.Invoke();

    private void SetLook(bool outline, bool model) => (_senderOutline.Active, _senderModel.Active, _nextLook) = (outline, model, null);
}
