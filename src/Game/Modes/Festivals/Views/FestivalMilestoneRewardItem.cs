using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.DailyQuests;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Festivals.Views;

/// <summary>A chest on the festival's bar. It wobbles once its milestone is reached, until the player takes the reward.</summary>
public sealed class FestivalMilestoneRewardItem : Component, IAnimatedRewardItem
{
    [Content(Required = true)] private Button _getButton = null!;
    [Content(Required = true)] private Label _requiredText = null!;
    [Content(Required = true)] private Image _chest = null!;
    [Content(Required = true)] private Image _step = null!;
    [Content(Required = true)] private VectorImage _closed = null!;
    [Content(Required = true)] private VectorImage _opened = null!;
    [Content(Required = true)] private SceneObject _readyMark = null!;
    [Content(Required = true)] private SceneObject _collectedMark = null!;
    [Content] private float _animTime = 0.6f;
    [Content] private Vector3 _animScale = new(0.3f, 0.3f, 0);
    [Content] private Vector3 _animRotate = new(0, 0, 15);

    private MilestoneRewardState _milestone = null!;

    /// <param name="share">Its place along the bar, from 0 to 1.</param>
    public void SetData(MilestoneRewardState milestone, float share)
    {
        _milestone = milestone;
        Rectangle.AnchorMin = Rectangle.AnchorMax = Rectangle.AnchorMin with { X = share };
        _requiredText.Text = Amounts.Format(milestone.RequiredExperience);
        _collectedMark.Active = milestone.Status == RewardStatus.Collected;
        _readyMark.Active = milestone.Status == RewardStatus.Opened;
        _chest.Picture = _collectedMark.Active ? _opened : _closed;
        _step.Piece = milestone.Status == RewardStatus.Closed ? "Pill" : "Tag.Good";
    }

    public bool TryAnimate([NotNullWhen(true)] out Tween? tween)
    {
        tween = _milestone.Status != RewardStatus.Opened ? null : new Sequence(this)
            .Append(_chest.Transform.PunchScale(_animScale, _animTime, vibrato: 1, elasticity: 10))
            .Join(_chest.Transform.ShakeRotation(_animRotate, _animTime, vibrato: 3));
        return tween != null;
    }

    public void ResetView() => (_chest.Transform.LocalRotation, _chest.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);

    protected override void OnCreated() => _getButton.OnClick += () => GameCore.Instance.FestivalManager.OpenMilestoneReward(_milestone.Id);
}
