using Embermoor.Meta.Heroes.Skins;
using Embermoor.Meta.Heroes.Views;

namespace Harness.Tour.Samples;

internal sealed class HeroesSample : WindowSample<CharacterSelectLayoutController>
{
    public override Task Open(GameDriver driver) => driver.ShowHero("warden");
}

internal sealed class OwnedHeroSample : WindowSample<CharacterSelectLayoutController>
{
    public override string State => "Owned";
    public override Task Open(GameDriver driver) => driver.ShowHero("drover");
}

internal sealed class HeroForSaleSample : WindowSample<CharacterSelectLayoutController>
{
    public override string State => "ForSale";
    public override Task Open(GameDriver driver) => driver.ShowHero("duellist");
}

internal sealed class SkinsSample : WindowSample<HeroesSkinsLayoutController>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.ShowHero("duellist");
        await driver.ShowSkin("duellist_midnight");
    }
}
