using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Roulette.Views;

/// <summary>Shows the piece that the wheel gave.</summary>
public sealed class RouletteRewardOpenView : FramedPopUp
{
    [Content(Required = true)] private ItemSlot _slot = null!;
    [Content(Required = true)] private Label _rarity = null!;
    [Content(Required = true)] private Label _description = null!;

    private ItemEntry? _prize;

    public void Show(RewardItems reward)
    {
        if (reward.GetAnyEquipment() is not { } equipment)
            return;

        _prize = ItemEntry.Of(equipment);
        ShowRequest();
        _slot.Transform.ScaleTo(1, 0.35).From(0.3f).Ease(Ease.BackOut);
    }

    protected override void Refresh()
    {
        if (_prize == null)
            return;

        _slot.Set(_prize);
        (WindowFrame.Title, _rarity.Text, _description.Text) = (_prize.Name, _prize.RarityName, _prize.Description);
    }
}
