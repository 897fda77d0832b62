using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Settings;
using Embermoor.UI.Windows;

namespace Game.Tests.Core.Texts;

public class LanguageSelectTests
{
    [Fact]
    public void Labels_of_a_group_share_the_largest_size_at_which_all_fit()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        var screen = Content.Load<Template>("LoadingScreen")!.Spawn();
        var regulator = screen.GetInChildren<FontSizeRegulator>(inactiveToo: true)!;
        var labels = regulator.Object.GetAllInChildren<Button>(inactiveToo: true)
            .ConvertAll(button => button.GetInChildren<Label>(inactiveToo: true)!);
        regulator.Object.Active = true;

        (labels[0].Text, labels[1].Text) = ("A caption far too long for its button", "Quit");
        host.RunFrames(3);
        Assert.InRange(labels[0].ShownSize, 12, 25);
        Assert.Equal(labels[0].ShownSize, labels[1].ShownSize);

        labels[0].Text = "Retry";
        host.RunFrames(3);
        Assert.Equal((33, 33), (labels[0].ShownSize, labels[1].ShownSize));
    }

    [Fact]
    public void Choosing_a_language_in_the_settings_changes_every_text_that_is_shown()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        game.EventManager.PushEvent(new BattleShowWindowEvent(SettingsWindowData.Default));
        host.RunSeconds(1);
        var settings = Scenes.Find<SettingsWindow>()!.Object;
        host.Click(settings.GetAllInChildren<Label>().Single(label => label.Text == "Language"));
        var window = settings.GetAllInChildren<LanguageSelectWindow>().Single();
        host.RunUntil(() => window.IsShownNow);

        host.Click(window.Object.GetAllInChildren<LanguageSelectButton>().Single(button => button.Language == Language.German));
        Assert.Equal(Language.German, game.Localization.CurrentLanguage);
        Assert.Contains("Musik", settings.GetAllInChildren<Label>().Select(label => label.Text));
        Assert.Contains("Deutsch", settings.GetAllInChildren<Label>().Select(label => label.Text));

        host.Key(Key.Escape);
        host.RunSeconds(1);
        Assert.Equal((false, true), (window.Object.Active, settings.Active));
    }
}
