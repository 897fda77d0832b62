using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Economy.Rewards.Chests;

/// <summary>The pop-up for a chest with a single item. It shows the item's name and description.</summary>
public sealed class ChestOpenView : ChestOpenBase
{
    [Content(Required = true)] private Label _textDescription = null!;
    /// <summary>
    /// A button that closes the view. It shows only if the player can pay for another chest; otherwise a hint replaces it.
    /// </summary>
    [Content(Required = true)] private SceneObject _buttonContinue = null!;
    [Content(Required = true)] private SceneObject _closeHint = null!;

    /// <summary>Whether the reward is exactly one piece of equipment. <see cref="ChestOpenManyView"/> shows all others.</summary>
    public static bool Suits(RewardItems reward) => reward.Equipment.Count == 1 && new RewardEntries(reward).ForChest().Count == 1;

    protected override void Refresh()
    {
        _textDescription.Text = "";
        base.Refresh();
    }

    protected override void FinishReveal()
    {
        base.FinishReveal();
        _buttonContinue.Active = GameCore.Instance.CurrencyManager.CanSpend(CurrencyType.Hard, Chest.Price);
        _closeHint.Active = !_buttonContinue.Active;
        if (RewardPanel.Views is not [{ Entry: var prize } view])
            return;

        (WindowFrame.Title, _textDescription.Text) = (prize.Name, prize.Description);
        // It would say the same once more, and cover the chest.
        view.GetInChildren<Tooltip>()!.TextKey = "";
    }
}
