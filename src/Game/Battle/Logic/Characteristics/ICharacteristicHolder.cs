namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>
/// Something that abilities can act on, such as the hero. An effect asks for the interface with the characteristic that it changes, such as
/// <see cref="IHealthCharacteristicHolder"/>, and does nothing to a holder without that interface.
/// </summary>
public interface ICharacteristicHolder;

public interface IHealthCharacteristicHolder : ICharacteristicHolder
{
    HealthCharacteristic HealthCharacteristic { get; }
}

public interface IProjectileDamageCharacteristicHolder : ICharacteristicHolder
{
    ProjectileDamageCharacteristic ProjectileDamageCharacteristic { get; }
}

public interface IWeaponCharacteristicHolder : ICharacteristicHolder
{
    WeaponCharacteristic WeaponCharacteristic { get; }
}

public interface IActiveEffectsCharacteristicHolder : ICharacteristicHolder
{
    ActiveEffectsCharacteristic ActiveEffectCharacteristic { get; }
}

public interface IAppliedActiveEffectCharacteristicHolder : ICharacteristicHolder
{
    AppliedActiveEffectCharacteristic AppliedEffectCharacteristic { get; }
}

public interface IBuffCharacteristicHolder : ICharacteristicHolder
{
    BuffCharacteristic BuffCharacteristic { get; }
}

public interface IExperienceCharacteristicHolder : ICharacteristicHolder
{
    ExperienceCharacteristic ExperienceCharacteristic { get; }
}

public interface IEnvironmentalCharacteristicHolder : ICharacteristicHolder
{
    EnvironmentInteractionCharacteristic EnvironmentInteractionCharacteristic { get; }
}

public interface IResistWeaponMatchCharacteristicHolder : ICharacteristicHolder
{
    ResistWeaponMatchCharacteristic ResistsWeaponMatchCharacteristic { get; }
}
