using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.Meta.Economy.Rewards.Views;

namespace Embermoor.Meta.DailyQuests.Views;

/// <summary>A milestone chest: shut, shaking while it waits, or emptied. Its hint shows what it holds.</summary>
public sealed class QuestGoalView : Component, IAnimatedRewardItem
{
    private const float ShakeSeconds = 0.6f;
    private const float HintSeconds = 0.15f;
    private const float CollectedAlpha = 0.6f;

    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private LootPanel _lootPanel = null!;
    [Content(Required = true)] private Image _iconReward = null!;
    [Content(Required = true)] private VectorImage _spriteClosed = null!;
    [Content(Required = true)] private VectorImage _spriteOpened = null!;
    [Content(Required = true)] private Image _step = null!;
    [Content(Required = true)] private Label _points = null!;
    [Content] private List<SceneObject> _readyMarks = [];
    [Content(Required = true)] private SceneObject _collectedMark = null!;

    private IProgressReward? _reward;
    private Tween? _hint;

    public event Action<IProgressReward>? Clicked;

    public bool IsHintShown { get; private set; }

    /// <param name="share">The chest's position along the bar, from 0 to 1.</param>
    public void SetReward(IProgressReward? reward, float share)
    {
        (_reward, Object.Active) = (reward, reward != null);
        Rectangle.AnchorMin = Rectangle.AnchorMax = Rectangle.AnchorMin with { X = share };

        _hint?.Stop();
        (IsHintShown, _lootPanel.Object.Active, _lootPanel.Transform.LocalScale) = (false, false, Vector3.Zero);
        if (reward != null && GameCore.Instance.DailyQuestsManager.GetRewardItems(reward) is { } items)
            _lootPanel.Show(new RewardEntries(items, showNestedRandomItems: false).ForPopup(showExperience: true));
    }

    public void UpdateRewardView()
    {
        if (_reward == null)
            return;

        var isCollected = _collectedMark.Active = _reward.Status == RewardStatus.Collected;
        (_iconReward.Picture, _iconReward.Alpha) = isCollected ? (_spriteOpened, CollectedAlpha) : (_spriteClosed, 1);
        _readyMarks.ForEach(mark => mark.Active = _reward.Status == RewardStatus.Opened);
        _step.Piece = _reward.Status == RewardStatus.Closed ? "Step" : "Step.Reached";
        _points.Text = _reward.RequiredExperience.ToString(CultureInfo.InvariantCulture);
    }

    public void ShowHint(bool isShown)
    {
        if (isShown == IsHintShown)
            return;

        (IsHintShown, _lootPanel.Object.Active) = (isShown, true);
        _hint?.Stop();
        _hint = _lootPanel.Transform.ScaleTo(isShown ? 1 : 0, HintSeconds).OnEnd(() => _lootPanel.Object.Active = isShown);
    }

    public bool TryAnimate([NotNullWhen(true)] out Tween? tween)
    {
        var chest = _iconReward.Transform;
        tween = _reward?.Status != RewardStatus.Opened ? null : new Sequence(this)
            .Append(chest.PunchScale(new Vector3(0.3f, 0.3f, 0), ShakeSeconds, vibrato: 1, elasticity: 10))
            .Join(chest.ShakeRotation(new Vector3(0, 0, 15), ShakeSeconds, vibrato: 3));
        return tween != null;
    }

    public void ResetView() => (_iconReward.Transform.LocalRotation, _iconReward.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);

    protected override void OnCreated() => _button.OnClick += () => Clicked?.Invoke(_reward!);
}
