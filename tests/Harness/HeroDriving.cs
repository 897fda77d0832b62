using Embermoor.Meta.Heroes.Skins;
using Embermoor.Meta.Heroes.Views;

namespace Harness;

/// <summary>The way through the heroes' page of the inventory.</summary>
public static class HeroDriving
{
    /// <summary>From the field, or from that page.</summary>
    public static async Task ShowHero(this GameDriver driver, string heroId)
    {
        if (WindowCatalog.Top is not CharacterSelectLayoutController)
        {
            await driver.OpenInventory();
            await driver.Click("Pages/Heroes");
            await driver.WaitFor<CharacterSelectLayoutController>();
        }

        await driver.ClickCard("HeroCard", driver.Game.HeroesManager.GetHeroesId().IndexOf(heroId));
    }

    /// <summary>From its hero's page.</summary>
    public static async Task ShowSkin(this GameDriver driver, string skinId)
    {
        var skins = driver.Game.HeroesSkinsManager;
        await driver.Click("Skins");
        await driver.WaitFor<HeroesSkinsLayoutController>();
        await driver.ClickCard("SkinCard", skins.GetSkinsByHeroId(skins.GetSkinData(skinId)!.TargetHeroId)!.ToList().IndexOf(skinId));
    }

    private static async Task ClickCard(this GameDriver driver, string name, int index)
    {
        await driver.Until(() => driver.FindAll(name).Count > index, "the cards are shown");
        await driver.Click(driver.FindAll(name)[index]);
        await Frame.Next();
    }
}
