using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Abilities;

/// <summary>Shows the orbs and blades that the hero's abilities let circle him, spread evenly, and the looks of other abilities.</summary>
public sealed class PlayerAbilitiesController : Component
{
    [Content] private List<EffectContainer> _containers = [];

    /// <summary>Parents whose active children are spread evenly around the hero.</summary>
    [Content] private List<SceneObject> _effectParents = [];

    [Content] private List<AbilityLook> _looks = [];

    private PlayerCharacter? _playerCharacter;
    private ActiveEffectsManager _activeEffectsManager = null!;

    public void Inject(PlayerCharacter playerCharacter)
    {
        _playerCharacter = playerCharacter;
        _activeEffectsManager = GameCore.Instance.ActiveEffectsManager;
        var blades = playerCharacter.ActiveEffectCharacteristic;
        foreach (var ability in blades.Effects)
            Activate(ability);

        blades.EffectAdded += Activate;
        blades.EffectRemoved += Deactivate;
        playerCharacter.Recalculated += ShowLooks;
        ShowLooks();
    }

    public void Unsubscribe()
    {
        if (_playerCharacter?.ActiveEffectCharacteristic is not { } blades)
            return;

        blades.EffectAdded -= Activate;
        blades.EffectRemoved -= Deactivate;
        _playerCharacter.Recalculated -= ShowLooks;
        foreach (var ability in blades.Effects)
            Deactivate(ability);

        _playerCharacter = null;
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void Activate(ActiveEffectAbility ability)
    {
        Find(ability)?.Activate(_playerCharacter!, ability);
        Spread();
    }

    private void Deactivate(ActiveEffectAbility ability) => Find(ability)?.Deactivate(ability);

    private void ShowLooks()
    {
        foreach (var look in _looks)
            look.Shown.Active = _playerCharacter!.Abilities.Any(held => held.Data.ID == look.Ability);
    }

    private EffectContainer? Find(ActiveEffectAbility ability)
    {
        var kind = _activeEffectsManager.GetData(ability.ActiveEffectKind)?.Kind ?? ActiveEffectKind.Empty;
        return _containers.Find(container => container.ContainerKind == ability.ActiveEffectContainerKind && container.EffectKind == kind);
    }

    /// <summary>Spreads the effects over half a turn, since each of them has two opposite sides.</summary>
    private void Spread()
    {
        foreach (var parent in _effectParents)
        {
            var shown = parent.Children.Where(child => child.Active).ToList();
            for (var i = 0; i < shown.Count; i++)
                shown[i].Transform.LocalRotation = Rotations.Yaw(180f / shown.Count * i);
        }
    }
}

/// <summary>What is seen while the hero has an ability that neither strikes nor shoots.</summary>
[Content]
public sealed class AbilityLook
{
    [Content(Required = true)] public string Ability { get; set; } = "";
    [Content(Required = true)] public SceneObject Shown { get; set; } = null!;
}
