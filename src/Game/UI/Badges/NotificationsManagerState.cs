namespace Embermoor.UI.Badges;

/// <summary>
/// Identifies a badge in the save. A badge with <see cref="None"/> isn't saved, and loses its cooldown when its scene is unloaded.
/// </summary>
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

    /// <summary>The names of the new skins and possible upgrades that the player has seen in the inventory, latest last.</summary>
    public List<string> SeenOffers { get; set; } = [];
}
