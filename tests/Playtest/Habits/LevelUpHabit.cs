using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Engine;
using Harness;

namespace Playtest.Habits;

/// <summary>Takes a random card for each level, by a click or by its key.</summary>
internal sealed class LevelUpHabit : WindowHabit<LevelUpWindow>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        while (WindowCatalog.Top is LevelUpWindow window)
        {
            await driver.Until(() => driver.Choices().Count > 0, "the cards are dealt");
            await driver.Wait(random.NextDouble());
            var cards = driver.Choices();
            var card = random.Next(cards.Count);
            await (random.Next(2) == 0 ? driver.Click(cards[card]) : driver.Press(Key.D1 + card));
            await driver.Until(() => !window.Interactable, "a card is taken");
            await driver.Until(() => window.Interactable || !window.IsActive, "the window deals again or closes");
        }
    }
}
