using Embermoor.Core.Graphics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Settings;
using Harness;

namespace Game.Tests.UI;

public class SettingsTests
{
    private readonly GameDriver _driver = new();

    private static IEnumerable<string> ShownTexts => Widgets.Visible<Label>(WindowCatalog.Top!.Object).Select(label => label.Text);

    [Fact]
    public void Quality_and_vibration_apply_at_once_and_are_back_after_quitting()
    {
        using var folders = new TestFolders();
        using (var host = new HeadlessHost())
        {
            var game = Open(host);
            var switched = new List<bool>();
            game.EventManager.SubscribeTo<AudioSettingsChangedEvent>(e => switched.Add(e.Value));
            host.Wait(_driver.Click("Vibration"));
            Assert.Equal([false], switched);

            host.Wait(_driver.Click("Quality"));
            var levels = host.Wait(_driver.WaitFor<QualitySelectWindow>()).Object.GetAllInChildren<QualitySelectButton>();
            Assert.Equal(Enum.GetValues<QualitySetting>(), levels.Select(level => level.QualitySetting));
            host.Wait(_driver.Click(levels[3].Get<Button>()!));
            Assert.Equal((3, levels[3]), (Quality.Level, levels.Single(level => level.IsHighlighted)));

            host.Key(Key.Escape);
            Assert.IsType<SettingsWindow>(WindowCatalog.Top);
            Assert.Contains("Ultra", ShownTexts);
            host.Wait(_driver.Click("Quit"));
        }

        using var again = new HeadlessHost();
        Open(again);
        Assert.Equal((3, false), (Quality.Level, _driver.Find("Vibration")!.Get<ChangeStateButton>()!.IsActive));
    }

    [Fact]
    public void A_click_on_the_id_copies_it_and_says_so_for_two_seconds()
    {
        using var host = new HeadlessHost();
        Device.Version = "1.2.3";
        var game = Open(host);

        host.Wait(_driver.Click("PlayerId"));
        host.RunSeconds(1.5);
        host.Wait(_driver.Click("PlayerId"));
        host.RunSeconds(0.9);
        var copied = WindowCatalog.Top!.Object.Find("Copied")!;
        Assert.Equal((Device.UniqueId, true, 1f), (Device.CopiedText, copied.Active, copied.Get<Group>()!.Alpha));
        host.RunSeconds(1.2);
        Assert.False(copied.Active);

        game.Localization.SwitchLanguage(Language.Russian);
        Assert.Contains("Версия 1.2.3", ShownTexts);
    }

    [Theory]
    [InlineData("", "", typeof(PrivacyWindow))]
    [InlineData("https://example.test/privacy", "https://example.test/privacy", typeof(SettingsWindow))]
    [InlineData("file:///bin/sh", "", typeof(SettingsWindow))]
    public void The_privacy_button_opens_a_web_address_or_the_games_own_page(string url, string opened, Type shown)
    {
        using var host = new HeadlessHost();
        using var refused = Log.Expect("Only web addresses");
        var redirects = new List<string>();
        Open(host).EventManager.SubscribeTo<UrlRedirectedEvent>(e => redirects.Add(e.Url));
        _driver.Find("Privacy")!.Get<PrivacyPolicyButton>()!.Url = url;

        host.Wait(_driver.Click("Privacy"));

        Assert.Equal((opened, shown, url), (Device.OpenedAddress, WindowCatalog.Top!.GetType(), redirects.Single()));
    }

    [Fact]
    public void Restoring_reports_above_the_settings_and_each_escape_closes_one_layer()
    {
        using var host = new HeadlessHost();
        Open(host);
        host.Wait(_driver.Click("Restore"));
        host.Wait(_driver.WaitFor<TextPopup>());

        host.HoldKey(Key.Escape);
        host.RunSeconds(1);
        host.ReleaseKey(Key.Escape);
        Assert.IsType<SettingsWindow>(WindowCatalog.Top);
        host.Key(Key.Escape);
        host.RunSeconds(0.5);
        Assert.True(_driver.IsInField);
    }

    private GameCore Open(HeadlessHost host)
    {
        var game = host.StartGame();
        host.Wait(_driver.Click("Settings"));
        host.Wait(_driver.WaitFor<SettingsWindow>());
        host.RunSeconds(0.3);
        return game;
    }
}
