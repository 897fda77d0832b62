using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Battle.Logic.Pets;
using Embermoor.Battle.World.Hero;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Actors.Pets;

/// <summary>Keeps a pet on the field for each one that the hero has equipped.</summary>
public sealed class PetBattleController : Component
{
    private readonly Dictionary<EquipmentPlace, PetController> _pets = [];
    private IIdentifiableSpawnFactory<BattleAssetItem> _factory = null!;
    private PlayerController _playerController = null!;
    private EquipmentManager _equipmentManager = null!;
    private PetsSystem? _petsSystem;

    public bool IsUseNavigation => _pets.Values.Any(pet => pet.IsUseNavigation);

    /// <summary>
    /// Spawns the hero's equipped pets, and from then on replaces them when he equips others. Only the first call counts.
    /// </summary>
    public void Initialize(PlayerController playerController, IIdentifiableSpawnFactory<BattleAssetItem> factory)
    {
        if (_petsSystem != null)
            return;

        (_playerController, _factory) = (playerController, factory);
        (_equipmentManager, _petsSystem) = (GameCore.Instance.EquipmentManager, GameCore.Instance.BattleManager.PetsSystem);
        _petsSystem.AddEffectsEvent += ReceiveEffects;
        foreach (var place in PetPositionController.Places)
        {
            Own(_equipmentManager.Watch(place, () => UpdatePlaceAsync(place).Forget(this)));
            UpdatePlaceAsync(place).Forget(this);
        }
    }

    /// <summary>The pet on the field that belongs to an equipment slot, or null if there is none.</summary>
    public PetController? GetPet(EquipmentPlace place) => _pets.GetValueOrDefault(place);

    /// <summary>Puts each pet at its place beside the hero. A new one begins its first behaviour there.</summary>
    public void ResetPositions()
    {
        foreach (var pet in _pets.Values)
        {
            pet.Transform.SetPositionAndRotation(pet.Data.Place with { Y = 0 }, _playerController.Transform.Rotation);
            pet.StartPatterns();
        }
    }

    protected override void OnDestroyed() => _petsSystem?.AddEffectsEvent -= ReceiveEffects;

    private async Task UpdatePlaceAsync(EquipmentPlace place)
    {
        RemovePet(place);
        if (_equipmentManager.GetEquipmentData(place) is not { } item || await _factory.SpawnAsync(item.Name) is not { } asset)
            return;

        // The place may have changed again meanwhile.
        if (IsDestroyed || _pets.ContainsKey(place) || _equipmentManager.GetEquipmentData(place) != item)
        {
            asset.Object.Destroy();
            return;
        }

        asset.Object.SetParent(Object);
        asset.Get<PetScaleController>()?.UpdateScale(isMeta: false);
        var pet = _pets[place] = asset.Get<PetController>()!;
        pet.Init(_petsSystem!.GetPet(place)!);
        var anchor = _playerController.Get<PetPositionController>()!.GetPositionByPlace(place);
        pet.Inject(anchor.Transform, _playerController, EnemiesManager.Instance);
        foreach (var effect in _petsSystem.GetAllEffects())
            effect.ApplyTo(pet);
        ResetPositions();
    }

    private void RemovePet(EquipmentPlace place)
    {
        if (!_pets.Remove(place, out var pet))
            return;

        pet.Stop();
        ProjectileManager.Instance.DespawnShotsOf(pet);
        pet.Object.Destroy();
    }

    private void ReceiveEffects(IReadOnlyList<Effect> effects)
    {
        foreach (var effect in effects)
        {
            foreach (var pet in _pets.Values)
                effect.ApplyTo(pet);
        }
    }
}
