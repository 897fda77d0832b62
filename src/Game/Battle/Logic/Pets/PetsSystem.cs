using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Battle.Logic.Run;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Battle.Logic.Pets;

/// <summary>A run's pets, and the abilities that are meant for them.</summary>
public sealed class PetsSystem(IBattleRun run, EquipmentManager equipment, IHeroStats hero) : IDisposable
{
    private readonly Dictionary<EquipmentPlace, Pet> _pets = [];
    private readonly List<Effect> _effects = [];

    public event Action<IReadOnlyList<Effect>>? AddEffectsEvent;

    /// <summary>The damage of a pet's hit beside a hero of this base damage.</summary>
    public static float GetHitDamage(EquipmentManager equipment, EquipmentData pet, int level, float heroDamage) =>
        MathF.Truncate(equipment.GetStatValue(pet, Stat.PetLeaderDamage, level) * heroDamage)
        + MathF.Truncate(equipment.GetStatValue(pet, Stat.PetDamage, level));

    /// <summary>What the pet does to a single enemy, with the usual share of critical hits.</summary>
    public static float GetDamagePerSecond(EquipmentManager equipment, EquipmentData pet, int level, float heroDamage) =>
        GetHitDamage(equipment, pet, level, heroDamage) * pet.GetFloatParam("hits_per_second", 1)
        * (1 + pet.GetFloatParam("crit_chance", 0) * (pet.GetFloatParam("crit_multiplier", 1) - 1));

    /// <summary>
    /// The pet of an equipment slot, or null if none has been worn yet. When another one is worn, the object stays and gets new numbers.
    /// </summary>
    public Pet? GetPet(EquipmentPlace place)
    {
        if (!_pets.TryGetValue(place, out var pet) && GetPetData(place) is { } data)
            _pets[place] = pet = new Pet(data, run);

        return pet;
    }

    public void AddEffects(IReadOnlyList<Effect> effects)
    {
        _effects.AddRange(effects.Except(_effects));
        AddEffectsEvent?.Invoke(effects);
    }

    public void RemoveEffects(IReadOnlyList<Effect> effects) => _effects.RemoveAll(effects.Contains);

    public IReadOnlyList<Effect> GetAllEffects() => [.. _effects];

    public void Dispose()
    {
        foreach (var pet in _pets.Values)
            pet.Dispose();
    }

    /// <summary>Updates the damage of all pets, which depends on their items and on the hero's damage.</summary>
    public void UpdatePets()
    {
        foreach (var (place, pet) in _pets)
        {
            if (GetPetData(place) is { } data)
                pet.UpdatePetData(data);
        }
    }

    private PetData? GetPetData(EquipmentPlace place) =>
        equipment.GetEquipmentState(place) is { } state && equipment.GetEquipmentData(place) is { } item
            ? new PetData(item, GetHitDamage(equipment, item, state.Level, hero.DamageBase))
            : null;
}
