using Embermoor.Battle.UI.Windows;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Settings;

namespace Game.Tests.Core.Texts;

public class LanguageSelectTests
{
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
