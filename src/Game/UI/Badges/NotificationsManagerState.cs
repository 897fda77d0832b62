namespace Embermoor.UI.Badges;

/// <summary>A badge's identity in the save. One with <see cref="None"/> has none, and forgets its cool-down with its scene.</summary>
public enum NotificationPlacement
{
    None, SubMenuButton, BottomPanelShopButton, BottomPanelDailyQuestButton, BottomPanelDailyRewardButton, BottomPanelAchievementsButton,
    BottomPanelBattlePassButton,
}

/// <param name="RespawnTime">The timestamp at which the badge returns.</param>
public sealed record NotificationState(NotificationPlacement Placement, int Counter, long RespawnTime);

public sealed class NotificationsManagerState : TrackingState
{
    public List<NotificationState> NotificationStates { get; set; } = [];

    /// <summary>The latest last.</summary>
    public List<string> SeenOffers { get; set; } = [];
}
