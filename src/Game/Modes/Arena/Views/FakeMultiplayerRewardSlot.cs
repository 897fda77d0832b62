using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Views;

namespace Embermoor.Modes.Arena.Views;

/// <summary>Shows the next rating reward. It can be clicked even if the reward isn't reached yet.</summary>
public sealed class FakeMultiplayerRewardSlot : Component
{
    [Content(Required = true)] private Button _rewardButton = null!;
    [Content(Required = true)] private SceneObject _activeView = null!;
    [Content(Required = true)] private SceneObject _inactiveView = null!;
    [Content(Required = true)] private LootPanel _content = null!;

    public Button RewardButton => _rewardButton;

    public void ShowReward(RewardItems reward) => _content.ShowReward(reward);
    public void SetActiveView(bool isActive) => (_activeView.Active, _inactiveView.Active) = (isActive, !isActive);
}
