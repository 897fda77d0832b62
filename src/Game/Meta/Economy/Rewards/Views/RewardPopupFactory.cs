using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>Answers <see cref="RewardPopupEvent"/>. A window that opens ends the pop-up and drops its queue.</summary>
public sealed class RewardPopupFactory : Component
{
    [Content(Required = true)] private RewardPopup _popupPrefab = null!;
    [Content(Required = true)] private RewardPopup _briefPrefab = null!;

    private RewardPopup? _popup;

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<RewardPopupEvent>(OnRewardPopupEvent);
        GameCore.Instance.EventManager.SubscribeTo<BattleShowWindowEvent>(OnBattleWindowShowEvent);
    }

    private void OnRewardPopupEvent(RewardPopupEvent e)
    {
        if (_popup == null)
        {
            _popup = (e.IsBrief ? _briefPrefab : _popupPrefab).Spawn(Object);
            // The factory lies in no layer, so the back key reaches it only while none is open.
            _popup.SetOverWindow(!BackKey.Reaches(this));
            _popup.OnAllRewardsProcessed += DestroyPopup;
        }

        _popup.SetupAndShow(e);
    }

    private void OnBattleWindowShowEvent(BattleShowWindowEvent e) => DestroyPopup();

    private void DestroyPopup()
    {
        var popup = _popup;
        _popup = null;
        popup?.Discard();
    }
}
