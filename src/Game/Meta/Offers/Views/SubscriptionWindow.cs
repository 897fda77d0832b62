using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Shop;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The window that sells the subscription. It lists the plans and what each of them brings.</summary>
public sealed class SubscriptionWindow : FramedWindow<SubscriptionWindowData>
{
    [Content(Required = true)] private ListView _plans = null!;
    [Content(Required = true)] private LootPanel _instantReward = null!;
    [Content(Required = true)] private LootPanel _dailyReward = null!;
    [Content(Required = true)] private Label _period = null!;
    [Content(Required = true)] private PriceButton _subscribe = null!;

    private SubscriptionData? _selectedPlan;

    private static SubscriptionStateManager Subscription => GameCore.Instance.SubscriptionStateManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<SubscriptionEvent>(_ => HideRequest());
        _subscribe.OnClick += () => Subscription.Buy(_selectedPlan!);
    }

    protected override void Refresh()
    {
        var items = GameCore.Instance.ItemsManager;
        _instantReward.ShowReward(RewardItems.CreateRewardItems(items, Subscription.CommonData.InstantReward));
        _dailyReward.ShowReward(RewardItems.CreateRewardItems(items, Subscription.CommonData.DailyReward));
        _period.Text = Translate(LocalizationKeys.Offers.SubscriptionPeriod, Subscription.DailyRewardHours);
        _plans.Fill(Subscription.Plans, (SubscriptionPlanButton button, SubscriptionData plan) => button.Show(plan), Select);
        _subscribe.HidePrice();
        _subscribe.Available = _selectedPlan != null && !Subscription.HasSubscription;
    }

    private void Select(SubscriptionData plan)
    {
        _selectedPlan = plan;
        foreach (var button in _plans.Object.GetAllInChildren<SubscriptionPlanButton>())
            button.SetSelected(button.SubscriptionData == plan);
    }
}

public sealed class SubscriptionPlanButton : Component
{
    private const float SelectedSize = 0.8704f, DeselectedSize = 0.7704f, AnimationDuration = 0.15f;

    [Content(Required = true)] private Image _card = null!;
    [Content(Required = true)] private Label _price = null!;
    [Content(Required = true)] private Group _selection = null!;
    [Content] private string _activePiece = "Ware.Legendary";
    [Content] private string _disabledPiece = "Ware.Common";

    private Tween? _fade, _scale;

    public SubscriptionData SubscriptionData { get; private set; } = null!;

    public void Show(SubscriptionData plan)
    {
        SubscriptionData = plan;

        // On the only plan, the tick would say that the player has it already.
        _selection.Object.Active = GameCore.Instance.SubscriptionStateManager.Plans.Count > 1;
        var price = GameCore.Instance.SubscriptionStateManager.GetCost(plan);
        _price.Text = GameCore.Instance.IapManager.CanAfford(plan) ? price : $"<color=Loss>{price}</color>";
    }

    public void SetSelected(bool isSelected)
    {
        _card.Piece = isSelected ? _activePiece : _disabledPiece;
        _fade?.Stop();
        _scale?.Stop();
        _fade = _selection.FadeTo(isSelected ? 1 : 0, AnimationDuration);
        _scale = _card.Transform.ScaleTo(isSelected ? SelectedSize : DeselectedSize, AnimationDuration);
    }
}
