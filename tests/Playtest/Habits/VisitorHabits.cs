using Embermoor.Battle.UI.Windows.Visitors;
using Embermoor.Battle.UI.Windows.Visitors.FortuneWheel;
using Embermoor.UI.Windows;
using Harness;

namespace Playtest.Habits;

/// <summary>Answers a visitor to whom an errand has led, until his window closes.</summary>
internal abstract class VisitorHabit<T> : WindowHabit<T> where T : BattleWindow
{
    /// <summary>An intermission and a turn of the wheel.</summary>
    private const double SecondsPerAnswer = 20;

    public override async Task Run(GameDriver driver, Random random)
    {
        var window = await driver.WaitFor<T>();
        while (true)
        {
            await driver.Wait(1);
            await driver.Until(() => !window.IsActive || (WindowCatalog.Top == window && driver.Choices().Count > 0),
                "the visitor waits for an answer or leaves", SecondsPerAnswer);
            if (!window.IsActive)
                return;

            await driver.Click(Choose(driver, random));
        }
    }

    /// <summary>The name of the control to click.</summary>
    protected abstract string Choose(GameDriver driver, Random random);
}

internal sealed class AngelHabit : VisitorHabit<AngelWindow>
{
    protected override string Choose(GameDriver driver, Random random) => random.Next(2) == 0 ? "First" : "Second";
}

/// <summary>Takes two deals of three.</summary>
internal sealed class DemonHabit : VisitorHabit<DemonWindow>
{
    protected override string Choose(GameDriver driver, Random random) => random.Next(3) > 0 ? "Accept" : "Decline";
}

internal sealed class EngineerHabit : VisitorHabit<EngineerWindow>
{
    protected override string Choose(GameDriver driver, Random random) =>
        driver.Find("Watch") == null ? "Accept" : IsThrifty ? "Decline" : "Watch";
}

/// <summary>Turns the free wheel, and mostly the special one too.</summary>
internal sealed class FortuneTellerHabit : VisitorHabit<FortuneTellerWindow>
{
    protected override string Choose(GameDriver driver, Random random) =>
        driver.Find("Back") != null && (IsThrifty || random.Next(4) == 0) ? "Back" : "Spin";
}
