using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Pets;

/// <summary>Shows the orbs and blades that abilities let circle a pet, where its template has them.</summary>
public sealed class PetAbilitiesController : Component
{
    public List<PetEffectContainer> Containers { get; set; } = [];

    public void Inject(PetController pet) => pet.ActiveEffectCharacteristic.EffectAdded += OnEffectReceived;

    private void OnEffectReceived(ActiveEffectAbility ability)
    {
        var kind = GameCore.Instance.ActiveEffectsManager.GetData(ability.ActiveEffectKind)?.Kind;
        Containers.Find(each => each.ContainerKind == ability.ActiveEffectContainerKind && each.EffectKind == kind)?.Show();
    }
}

/// <summary>Orbs or blades that circle a pet. They are only decoration, while those of the hero deal damage.</summary>
public sealed class PetEffectContainer : Component
{
    public ActiveEffectContainerKind ContainerKind { get; set; }
    public ActiveEffectKind EffectKind { get; set; }

    public void Show() => Object.Active = true;
}
