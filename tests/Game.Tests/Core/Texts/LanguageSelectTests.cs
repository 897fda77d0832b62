using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Game.Tests.Core.Texts;

public class LanguageSelectTests
{
    [Fact]
    public void Choosing_a_language_changes_every_text_that_is_shown()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        var window = Content.Load<Template>("LanguageSelectWindow")!.Spawn().Get<LanguageSelectWindow>()!;
        window.ShowRequest();
        host.RunUntil(() => window.IsShownNow);
        var title = window.Object.GetAllBelow<LocalizationText>().Single(text => text.Key == "Window_language_title").Text;
        Assert.Equal("Language", title.Text);

        var german = window.Object.GetAllBelow<Label>().Single(label => label.Text == "Deutsch");
        host.Click(german);
        Assert.Equal("Sprache", title.Text);

        host.Key(Key.Escape);
        host.RunSeconds(1);
        Assert.False(window.Object.Active);
        Assert.Equal(Language.German, GameCore.Instance.Localization.CurrentLanguage);
    }
}
