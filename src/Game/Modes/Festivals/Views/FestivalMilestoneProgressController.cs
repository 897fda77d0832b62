using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Festivals.Views;

/// <summary>The bar that exchanged stars fill, with a chest at each milestone.</summary>
public sealed class FestivalMilestoneProgressController : Component
{
    [Content(Required = true)] private FestivalMilestoneRewardItem _chestTemplate = null!;
    [Content(Required = true)] private SceneObject _chestsContainer = null!;
    [Content(Required = true)] private Rectangle _fill = null!;
    [Content(Required = true)] private Label _points = null!;
    [Content(Required = true)] private AnimatedRewardItemsController _animator = null!;

    private readonly List<FestivalMilestoneRewardItem> _chests = [];

    private static FestivalManager Manager => GameCore.Instance.FestivalManager;

    public void UpdateInfo()
    {
        var (milestones, last) = (Manager.GetMilestoneData(), Math.Max(1f, Manager.GetMilestoneFillingProgress()));
        for (var i = 0; i < milestones.Count; i++)
        {
            if (i == _chests.Count)
            {
                _chests.Add(_chestTemplate.Spawn(_chestsContainer));
                _animator.Add(_chests[i]);
            }

            _chests[i].SetData(milestones[i], milestones[i].RequiredExperience / last);
        }

        _fill.AnchorMax = _fill.AnchorMax with { X = Math.Min(1, Manager.GetMilestoneFillingPercent()) };
        _fill.Object.Active = _fill.AnchorMax.X > 0;
        _points.Text = Amounts.Format(Manager.MilestoneProgress);
        if (IsLive)
            _animator.UpdateAnimations();
    }

    protected override void OnEnabled() => UpdateInfo();
    protected override void OnDisabled() => _animator.StopAnimation();
}
