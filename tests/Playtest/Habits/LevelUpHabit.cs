using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Engine;
using Harness;

namespace Playtest.Habits;

/// <summary>Takes a card for each level, by a click or by its key: one that plainly hits harder, or else any.</summary>
internal sealed class LevelUpHabit : WindowHabit<LevelUpWindow>
{
    /// <summary>The best one last. Picking blindly, one game takes a third longer than another.</summary>
    private static readonly string[] Favourites = ["bolt_shots", "fire_shots", "ricochet", "haste", "power", "double_shot", "front_shot"];

    public override async Task Run(GameDriver driver, Random random)
    {
        while (WindowCatalog.Top is LevelUpWindow window)
        {
            await driver.Until(() => driver.Choices().Count > 0, "the cards are dealt");
            await driver.Wait(random.NextDouble());
            var cards = driver.Choices();
            var card = Enumerable.Range(0, cards.Count).MaxBy(i => Liking(cards[i]) + random.NextDouble());
            await (random.Next(2) == 0 ? driver.Click(cards[card]) : driver.Press(Key.D1 + card));
            await driver.Until(() => !window.Interactable, "a card is taken");
            await driver.Until(() => window.Interactable || !window.IsActive, "the window deals again or closes");
        }
    }

    private static int Liking(Control card) => Array.IndexOf(Favourites, card.GetInParents<SelectAbilityView>()?.AbilityId);
}
