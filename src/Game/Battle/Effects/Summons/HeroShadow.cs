using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Summons;

/// <summary>Gives a summoned shadow the shape of the player's own hero, in dark colours and with a gun in each hand.</summary>
public sealed class HeroShadow : Component
{
    [Content(Required = true)] private CharacterAssetsContainer _heroes = null!;
    [Content(Required = true)] private Template _gun = null!;

    /// <summary>Colours that replace those of the hero's palette, such as <c>coat #4E428C, trim #3E3470</c>.</summary>
    [Content(Required = true)] private string _colours = "";

    /// <summary>Once is enough for a pooled shadow: a change of the hero reloads the fight with its pools.</summary>
    protected override void OnCreated()
    {
        var heroes = GameCore.Instance.HeroesManager;
        var hero = _heroes.TryGetPlayerPrefab(heroes.CurrentHero, heroes.GetCurrentHeroSkin(), out var found)
            ? found
            : _heroes.GetFallback(heroes.CurrentHero);
        var shape = hero.Object.Find("Model")!.Spawn(Object);
        shape.Get<Palette>()!.Changes = _colours;
        shape.Get<Lamp>()?.Destroy();
        _gun.Spawn(shape.Find("HandL"));
        _gun.Spawn(shape.Find("HandR"));
    }
}
