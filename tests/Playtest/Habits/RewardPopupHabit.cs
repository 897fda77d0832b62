using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Harness;

namespace Playtest.Habits;

/// <summary>Waits for the prizes, reads about the first item among them, and goes on.</summary>
internal sealed class RewardPopupHabit : WindowHabit<RewardPopup>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        var popup = await driver.WaitFor<RewardPopup>();
        await driver.Until(() => !popup.IsRevealing || !popup.IsLive, "all prizes are shown");
        if (popup.IsLive && popup.RewardPanel.Views.FirstOrDefault(view => view.Entry.Item != null) is { } prize)
        {
            await driver.Click(prize.GetInChildren<Button>()!);
            await driver.WaitFor<ShopEquipmentInfoView>();
            await driver.CloseTop();
        }

        if (popup.IsLive)
            await driver.Click("Continue");
    }
}
