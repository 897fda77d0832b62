using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>
/// Opens the pop-up for each <see cref="RewardPopupEvent"/>. When a window opens, the pop-up is destroyed with its queue.
/// </summary>
public sealed class RewardPopupFactory : Component
{
    /// <summary>
    /// Seconds from the hero's return home until the waiting rewards are shown. In game time, so that windows that open on his return are
    /// closed by then.
    /// </summary>
    private const double SecondsAtHome = 1;

    [Content(Required = true)] private RewardPopup _popupPrefab = null!;

    private readonly Queue<RewardPopupEvent> _waiting = new();
    private RewardPopup? _popup;
    private bool _isAtHome;

    protected override void OnCreated()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<RewardPopupEvent>(OnRewardPopupEvent);
        events.SubscribeTo<BattleShowWindowEvent>(OnBattleWindowShowEvent);
        events.SubscribeTo<ReturnToBaseEvent>(OnReturnToBase);
        events.SubscribeTo<LeaveFromBaseEvent>(OnLeaveFromBase);
    }

    private void OnRewardPopupEvent(RewardPopupEvent e)
    {
        if (!e.WaitsForHome)
        {
            Show(e);
            return;
        }

        _waiting.Enqueue(e);
        After(SecondsAtHome, ShowWaiting, Clock.Game);
    }

    private void OnReturnToBase(ReturnToBaseEvent e)
    {
        _isAtHome = true;
        After(SecondsAtHome, ShowWaiting, Clock.Game);
    }

    private void OnLeaveFromBase(LeaveFromBaseEvent e) => _isAtHome = false;

    private void ShowWaiting()
    {
        while (_isAtHome && _waiting.TryDequeue(out var reward))
            Show(reward);
    }

    private void Show(RewardPopupEvent e)
    {
        if (_popup == null)
        {
            _popup = _popupPrefab.Spawn(Object);
            // The factory is outside all windows, so the back key reaches it only while none is open.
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
