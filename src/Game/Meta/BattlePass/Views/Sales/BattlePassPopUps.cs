using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Views.Track;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.BattlePass.Views.Sales;

/// <summary>
/// The pop-ups of the battle pass. Every window that shows the pass has them as its last child, so that they are drawn on top.
/// </summary>
public sealed class BattlePassPopUps : Component
{
    [Content(Required = true)] private BattlePassBuyLevelView _buyLevelView = null!;
    [Content(Required = true)] private BattlePassOffersView _offersView = null!;
    [Content(Required = true)] private BattlePassEquipmentInfoView _equipmentInfoView = null!;
    [Content(Required = true)] private BaseInfoController _bubble = null!;

    private static BattlePassManager Pass => GameCore.Instance.BattlePassManager;

    public void ShowOffers()
    {
        if (Pass.IsAvailableForPurchase)
            _offersView.ShowRequest();
    }

    public void ShowLevels(int currentLevel, int maxLevel) =>
        _buyLevelView.Show(Pass.Processor.ActiveSeason?.LevelUpData ?? [], currentLevel, maxLevel);

    public void ShowInfo(BattlePassRewardView cell)
    {
        if (cell.Entry.Item is not { } item)
        {
            _bubble.Show(cell.Rectangle, cell.Entry.Name, cell.Entry.Description);
            return;
        }

        _equipmentInfoView.SetBuyPremiumButtonState(cell.Reward.IsPremiumReward && Pass.IsAvailableForPurchase);
        _equipmentInfoView.SetupAndShow(item);
    }

    /// <summary>For when the reward moves away from what is said about it.</summary>
    public void HideInfo() => _bubble.HideAll();

    protected override void OnCreated()
    {
        _equipmentInfoView.BuyPremiumRequest += ShowOffers;
        GameCore.Instance.EventManager.SubscribeTo<BattlePassFinishedEvent>(OnFinished);
    }

    private void OnFinished(BattlePassFinishedEvent e)
    {
        _buyLevelView.HideRequest();
        _offersView.HideRequest();
    }
}
