using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Roulette;
using Embermoor.Meta.Roulette.Views;
using Game.Tests.Modes;
using Harness;

namespace Game.Tests.Meta;

public class RouletteTests
{
    private static readonly RouletteSlotData[] Slots = [new(false, EquipmentType.Ring), new(true, EquipmentType.None)];

    [Fact]
    public void The_price_rises_with_each_spin_until_the_reset_and_a_kill_keeps_price_and_prize()
    {
        using var core = new HeadlessCore();
        Assert.Null(core.Get<RouletteManager>().TryToSoftSpin(Slots));
        core.Get<CurrencyManager>().AddCurrencyAmount(CurrencyType.Soft, 20_000, null);
        var (crystals, pieces) = (Crystals(), Pieces());

        foreach (var price in (long[])[1500, 2250, 3375, 5062])
        {
            var rolled = new List<RouletteRolledEvent>();
            core.Events.SubscribeTo<RouletteRolledEvent>(rolled.Add);
            var prize = core.Get<RouletteManager>().TryToSoftSpin(Slots)!.Reward.GetAnyEquipment()!;
            Assert.Equal([new RouletteRolledEvent(price, prize.ID)], rolled);

            core.Reopen(after: TimeSpan.FromMinutes(14));
            core.Get<RouletteManager>().TryUpdateState();
            Assert.Equal((crystals -= price, ++pieces), (Crystals(), Pieces()));
        }

        // The gambler also calls a player who has not come back to see that the price has fallen.
        var tooMuch = Crystals() - 2000;
        Assert.True(core.Get<CurrencyManager>().TryToSpendCurrency(CurrencyType.Soft, tooMuch, CurrencySpendSource.RouletteSpin, ""));
        Assert.False(core.Get<RouletteManager>().HasSoftSpin);
        core.Pass(TimeSpan.FromMinutes(4));
        Assert.Equal((true, 1500), (core.Get<RouletteManager>().HasSoftSpin, core.Get<RouletteManager>().GetSoftSpinPrice()));

        core.Pass(TimeSpan.FromDays(-400));
        core.Get<RouletteManager>().TryUpdateState();
        Assert.Equal(TimeSpan.FromHours(1), core.Get<RouletteManager>().RemainingTime);

        long Crystals() => core.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Soft);
        int Pieces() => core.Get<InventoryManager>().GetEquipment().Count();
    }

    [Fact]
    public void Each_upgrade_raises_the_rarity_and_every_slot_gives_its_kind_in_every_rarity()
    {
        using var core = new HeadlessCore();
        var roulette = core.Get<RouletteManager>();
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            foreach (var type in (EquipmentType[])[EquipmentType.Weapon, EquipmentType.Armor, EquipmentType.Ring, EquipmentType.Pet])
            {
                var piece = roulette.GetReward(type, rarity).GetAnyEquipment()!;
                Assert.Equal((type, rarity), (piece.Kind, piece.Rarity));
            }
        }

        core.Get<CurrencyManager>().AddCurrencyAmount(CurrencyType.Soft, 10_000_000, null);
        RouletteSlotData[] mostlyUpgrades = [Slots[0], .. Enumerable.Repeat(Slots[1], 5)];
        for (var i = 0; i < 12; i++)
        {
            var roll = roulette.TryToSoftSpin(mostlyUpgrades)!;
            Assert.Equal((Rarity)Math.Min(roll.Stops.Count - 1, 6), roll.Reward.GetAnyEquipment()!.Rarity);
        }
    }

    [Fact]
    public void The_gambler_spins_for_an_advert_and_for_crystals_and_cannot_be_left_meanwhile()
    {
        using var host = new HeadlessHost();
        var (game, driver) = (host.StartGame(), new GameDriver());
        host.TravelTo(1);
        var gambler = Content.Load<Template>("GamblerPerson")!.Spawn(new Vector3(-6.4f, 0, -7.8f), Quaternion.Identity);
        host.RunFrames(2);
        Assert.False(gambler.Get<RouletteNPCNotificationView>()!.IsShown);
        game.CurrencyManager.AddCurrencyAmount(CurrencyType.Soft, 5000, null);
        Assert.True(gambler.Get<RouletteNPCNotificationView>()!.IsShown);
        host.PutHero(gambler.Transform.Position);

        foreach (var button in (string[])["Watch", "Spin"])
        {
            var pieces = game.InventoryManager.GetEquipment().Count();
            host.Wait(driver.Click(button));
            host.Wait(driver.Until(() => game.InventoryManager.GetEquipment().Count() > pieces, "the spin is paid", seconds: 10));
            for (var i = 0; i < 8; i++)
            {
                host.Key(i % 2 == 0 ? Key.Escape : Key.Enter);
                host.RunSeconds(0.3);
            }

            host.Wait(driver.Until(() => WindowCatalog.Top is RouletteRewardOpenView, "the prize is shown", seconds: 90));
            var panel = Scenes.Find<RoulettePanel>()!;
            var face = panel.Object.Find("Face")!.Transform.LocalAngles.Z;
            var stop = panel.Views.Single(view => Math.Abs(Rotations.DeltaAngle(0, face + view.Transform.LocalAngles.Z)) < 0.05f);
            var prize = Assert.Single(game.InventoryManager.GetEquipment().Skip(pieces));
            Assert.Equal(stop.RouletteSlot.EquipmentType, prize.Data.Kind);
            host.Wait(driver.Click("Continue"));
            Assert.False(game.RouletteManager.HasAdSpin);
        }

        Assert.Equal(2250, game.RouletteManager.GetSoftSpinPrice());
        host.RunSeconds(0.3);
        host.Key(Key.Escape);
        host.RunFrames(3);
        Assert.True(driver.IsInField);
    }
}
