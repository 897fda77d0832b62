using Embermoor.Engine;
using Embermoor.UI.Badges;

namespace Game.Tests.UI;

public class BadgeTests
{
    private const int Cooldown = 600;

    [Fact]
    public void A_badge_whose_clicks_are_used_up_returns_after_its_cool_down_also_over_a_restart()
    {
        var data = Directory.CreateTempSubdirectory().FullName;
        using (var rig = new KitRig(data))
        {
            var badge = SpawnCounting(rig);
            badge.IncrementCounter();
            Assert.True(badge.Object.Active);
            badge.IncrementCounter();
            Assert.Equal((false, false), (badge.Object.Active, badge.IsActive));

            Pass(rig, Cooldown + 1);
            Assert.Equal((true, true), (badge.Object.Active, badge.IsActive));
            badge.IncrementCounter();
            badge.IncrementCounter();
        }

        using (var rig = new KitRig(data))
        {
            var badge = SpawnCounting(rig);
            Assert.False(badge.Object.Active);
            badge.SetActive(true);
            // This game's clock is behind that of the last.
            Pass(rig, Cooldown - 60);
            Assert.Equal((false, false), (badge.Object.Active, badge.IsActive));

            Pass(rig, 61);
            Assert.Equal((true, 0), (badge.Object.Active, badge.Counter));
        }
    }

    [Fact]
    public void Badges_of_one_time_return_in_their_order_and_those_without_a_placement_are_not_saved()
    {
        using var core = new HeadlessCore();
        var manager = core.Get<NotificationsManager>();
        var returned = new List<Badge>();
        var shop = NotificationPlacement.BottomPanelShopButton;
        Badge[] badges = [new(returned, seconds: 20), new(returned), new(returned, shop), new(returned, shop), new(returned)];
        Array.ForEach(badges, manager.DisableNotification);
        core.Save();

        core.Pass(TimeSpan.FromSeconds(9));
        manager.DisableNotification(badges[1]);
        manager.RemoveNotification(badges[2]);
        Assert.Empty(returned);
        for (var frame = 1; frame <= 4; frame++)
        {
            core.Pass(TimeSpan.FromSeconds(frame == 1 ? 1 : 10));
            Assert.Equal(frame, returned.Count);
        }

        Assert.Equal([1, 3, 4, 0], returned.Select(badge => Array.IndexOf(badges, badge)));

        core.Reopen();
        Badge[] restored = [new(returned) { Counter = 0 }, new(returned, shop) { Counter = 0 }];
        Array.ForEach(restored, core.Get<NotificationsManager>().AddNotification);
        Assert.Equal([0, 3], restored.Select(badge => badge.Counter));
    }

    [Fact]
    public void What_code_says_before_a_badge_is_created_holds_over_its_template()
    {
        using var rig = new KitRig();
        var parent = new SceneObject("Closed", rig.Root) { Active = false };
        var (plain, early) = (rig.Spawn<Notification>("NotificationBadge", parent), rig.Spawn<Notification>("NotificationBadge", parent));
        early.SetActive(true);
        early.SetColorOnAwake(NotificationIconColor.Green);

        parent.Active = true;

        Assert.Equal((false, "Dot"), (plain.Object.Active, plain.Get<Image>()!.Piece));
        Assert.Equal((true, "Dot.Good"), (early.Object.Active, early.Get<Image>()!.Piece));
    }

    [Fact]
    public void A_group_repeats_the_badges_of_open_features_and_red_wins()
    {
        using var rig = new KitRig();
        var told = new List<ShopButtonNotificationEvent>();
        rig.Game.EventManager.SubscribeTo<ShopButtonNotificationEvent>(told.Add);
        var badges = KitRig.Read("""
            <Widget>
              <NotificationGroup levelsToUnlockIcons="@LevelsToUnlockIcons">
                <NotificationComponents button="#Shop" notification="#Offer" />
                <NotificationComponents button="#Pass" notification="#Prize" />
              </NotificationGroup>
              <Widget name="Shop">
                <ButtonOpenerWindow battleWindowType="Shop" /><Widget name="Offer" template="@NotificationBadge" />
              </Widget>
              <Widget name="Pass">
                <ButtonOpenerWindow battleWindowType="BattlePass" /><Widget name="Prize" template="@NotificationBadge" />
              </Widget>
            </Widget>
            """).Spawn(rig.Root).GetAllInChildren<Notification>(inactiveToo: true);
        rig.ReachLevel(6);

        badges[1].SetActive(true);
        Assert.Equal(new(false, NotificationIconColor.Green), told[^1]);
        badges[0].SetViewColor(NotificationIconColor.Green);
        badges[0].SetActive(true);
        Assert.Equal(new(true, NotificationIconColor.Green), told[^1]);
        rig.ReachLevel(16);
        Assert.Equal(new(true, NotificationIconColor.Red), told[^1]);
    }

    private static Notification SpawnCounting(KitRig rig) => KitRig.Read($"""
        <Widget base="@NotificationBadge">
          <Notification startState="true" placement="BottomPanelShopButton" disableCooldown="{Cooldown}">
            <NotificationViewSettings color="Red" piece="Dot" counterBeforeDisable="2" />
          </Notification>
        </Widget>
        """).Spawn(rig.Root).Get<Notification>()!;

    private static void Pass(KitRig rig, int seconds)
    {
        rig.Host.ClockShift += TimeSpan.FromSeconds(seconds);
        rig.Host.RunFrames(2);
    }

    private sealed class Badge(List<Badge> returned, NotificationPlacement placement = default, int seconds = 10) : INotification
    {
        public NotificationPlacement Placement => placement;
        public int DisableCooldown => seconds;
        public int Counter { get; set; } = 3;

        public void ResetCounter() => returned.Add(this);
    }
}
