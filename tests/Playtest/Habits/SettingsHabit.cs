using Embermoor.Core.Graphics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Settings;
using Harness;

namespace Playtest.Habits;

/// <summary>Looks into the settings once, tries another quality and another language, and goes back to its own.</summary>
internal sealed class SettingsHabit : Habit
{
    private bool _isDone;

    public override bool IsDue(GameDriver driver, PlayStats stats) => !_isDone && stats.Minutes > 0.5;

    public override async Task Run(GameDriver driver, Random random)
    {
        _isDone = true;
        await driver.Click("Settings");
        await driver.WaitFor<SettingsWindow>();
        await driver.Click("Quality");
        var levels = await driver.WaitFor<QualitySelectWindow>();
        foreach (var level in new[] { QualitySetting.Low, driver.Game.QualityManager.CurrentQuality })
        {
            await driver.Click(levels.Object.GetAllInChildren<QualitySelectButton>()[(int)level].Get<Control>()!);
            await driver.Until(() => Quality.Level == (int)level, $"the quality is {level}");
        }

        await driver.CloseTop();
        foreach (var language in new[] { Language.German, Language.English })
        {
            if (WindowCatalog.Top is not LanguageSelectWindow)
                await driver.Click("Language");
            var window = await driver.WaitFor<LanguageSelectWindow>();
            var button = window.Object.GetAllInChildren<LanguageSelectButton>().First(each => each.Language == language);
            await driver.Click(button.Get<Control>()!);
            await driver.Until(() => driver.Game.Localization.CurrentLanguage == language, $"the game speaks {language}");
        }
    }
}
