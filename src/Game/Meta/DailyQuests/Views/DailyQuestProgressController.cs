using System.Globalization;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Animations;

namespace Embermoor.Meta.DailyQuests.Views;

/// <summary>The day's points on a bar, with the milestone chests along it.</summary>
public sealed class DailyQuestProgressController : Component
{
    [Content] private List<QuestGoalView> _views = [];
    [Content(Required = true)] private AnimatedRewardItemsController _animator = null!;
    [Content(Required = true)] private Image _fill = null!;
    [Content(Required = true)] private Label _points = null!;
    [Content] private float _slideDuration = 0.2f;

    private Tween? _slide;

    private static DailyQuestsManager Manager => GameCore.Instance.DailyQuestsManager;

    public void SetupRewards()
    {
        foreach (var (index, view) in _views.Index())
        {
            var reward = Manager.Rewards.ElementAtOrDefault(index);
            view.SetReward(reward, GetShare(reward?.RequiredExperience ?? 0));
        }

        _slide?.Stop();
        _fill.Fill = GetShare(Manager.CurrentExperience);
        UpdateViews();
    }

    /// <summary>Slides the bar to the points gathered. The chests that it reaches light up when it is there.</summary>
    public void UpdateProgress()
    {
        _slide?.Stop();
        _slide = _fill.FillTo(GetShare(Manager.CurrentExperience), _slideDuration).Ease(Ease.Linear).OnEnd(UpdateViews);
    }

    protected override void OnCreated()
    {
        _animator.Add(_views);
        foreach (var view in _views)
            view.Clicked += reward => OnChestClicked(view, reward);
    }

    protected override void OnDisabled()
    {
        _slide?.Stop();
        _animator.StopAnimation();
    }

    private static float GetShare(int points) => Math.Min(1, points / (float)Math.Max(1, Manager.MaxExperience));

    private void UpdateViews()
    {
        _points.Text = Manager.CurrentExperience.ToString(CultureInfo.InvariantCulture);
        _views.ForEach(view => view.UpdateRewardView());
        _animator.UpdateAnimations();
    }

    private void OnChestClicked(QuestGoalView chest, IProgressReward reward)
    {
        var isTaken = Manager.TryTakeProgressReward(reward, out var items);
        foreach (var view in _views)
            view.ShowHint(view == chest && !isTaken && !chest.IsHintShown);

        if (!isTaken)
            return;

        // The hints of the others say how much renown is still missing.
        SetupRewards();
        GameCore.Instance.EventManager.PushEvent(new RewardPopupEvent(items, ShowExperience: true));
    }
}
