using Embermoor.Battle.Logic.Characteristics;

namespace Embermoor.Battle.Logic.Effects;

/// <summary>Changes how the weapon shoots. Counts add up; of other settings the last one holds.</summary>
public abstract class WeaponEffect : Effect
{
    public sealed override void ApplyTo(ICharacteristicHolder character)
    {
        if (character is IWeaponCharacteristicHolder holder)
            ApplyTo(holder.WeaponCharacteristic.Info);
    }

    protected abstract void ApplyTo(WeaponInfo weapon);
}

/// <summary>A weapon effect that also changes the damage of the shots.</summary>
public abstract class MultipliedWeaponEffect : WeaponEffect
{
    protected float Multiplier { get; private set; }

    protected override void Read(AbilityEffectData data) => Multiplier = data.GetFloatParam("multiplier");
}

/// <summary>A weapon effect that lets a shot fly on after a hit, for a limited number of times.</summary>
public abstract class LastingShotEffect : MultipliedWeaponEffect
{
    protected int Length { get; private set; }

    protected override void Read(AbilityEffectData data)
    {
        base.Read(data);
        Length = data.GetIntParam("length");
    }
}

/// <summary>Lets shots bounce off walls.</summary>
public sealed class BouncyWall : LastingShotEffect
{
    public override EffectKind Kind => EffectKind.BouncyWall;

    protected override void ApplyTo(WeaponInfo weapon) =>
        (weapon.IsBouncing, weapon.BounceMultiplier, weapon.BounceCount) = (true, Multiplier, Length);
}

/// <summary>Lets shots jump on to the next enemy.</summary>
public sealed class Ricochet : LastingShotEffect
{
    public override EffectKind Kind => EffectKind.Ricochet;

    protected override void ApplyTo(WeaponInfo weapon) =>
        (weapon.IsRicocheting, weapon.RicochetMultiplier, weapon.RicochetCount) = (true, Multiplier, Length);
}

/// <summary>Lets shots fly on through enemies.</summary>
public sealed class PiercingShot : LastingShotEffect
{
    public override EffectKind Kind => EffectKind.PiercingShot;

    protected override void ApplyTo(WeaponInfo weapon) =>
        (weapon.IsPiercing, weapon.PiercingMultiplier, weapon.PiercingCount) = (true, Multiplier, Length);
}

public sealed class FrontArrow : MultipliedWeaponEffect
{
    public override EffectKind Kind => EffectKind.FrontArrow;

    protected override void ApplyTo(WeaponInfo weapon)
    {
        weapon.FrontArrowCount++;
        weapon.AdditionalArrowMultiplier = Multiplier;
    }
}

/// <summary>Each shot is followed by one more.</summary>
public sealed class Multishot : MultipliedWeaponEffect
{
    public override EffectKind Kind => EffectKind.Multishot;

    protected override void ApplyTo(WeaponInfo weapon)
    {
        weapon.ArrowSequenceLength++;
        weapon.SequenceMultiplier = Multiplier;
    }
}

public sealed class DiagonalArrows : WeaponEffect
{
    public override EffectKind Kind => EffectKind.DiagonalArrows;
    protected override void ApplyTo(WeaponInfo weapon) => weapon.DiagonalArrowsCount++;
}

public sealed class SideArrows : WeaponEffect
{
    public override EffectKind Kind => EffectKind.SideArrows;
    protected override void ApplyTo(WeaponInfo weapon) => weapon.SideArrowsCount++;
}

public sealed class RearArrows : WeaponEffect
{
    public override EffectKind Kind => EffectKind.RearArrow;
    protected override void ApplyTo(WeaponInfo weapon) => weapon.RearArrowsCount++;
}

/// <summary>Changes the damage of shots on the way back to the shooter.</summary>
public sealed class DamageOnReturn : MultipliedWeaponEffect
{
    public override EffectKind Kind => EffectKind.DamageOnReturn;
    protected override void ApplyTo(WeaponInfo weapon) => weapon.ReturnMultiplier = Multiplier;
}

public sealed class ShotgunShot : WeaponEffect
{
    private int _countPerSide;
    private float _anglePerSide;

    public override EffectKind Kind => EffectKind.ShotgunShot;

    protected override void Read(AbilityEffectData data) =>
        (_countPerSide, _anglePerSide) = (data.GetIntParam("countPerSide"), data.GetFloatParam("anglePerSide"));

    protected override void ApplyTo(WeaponInfo weapon) =>
        (weapon.ShotgunShotsCount, weapon.ShotgunShotsAngle) = (_countPerSide, _anglePerSide);
}

/// <summary>Shots put a status effect on whom they hit.</summary>
public sealed class WeaponActiveEffect : WeaponEffect
{
    private string _effect = "";

    public override EffectKind Kind => EffectKind.WeaponEffectActivator;
    protected override void Read(AbilityEffectData data) => _effect = data.GetStringParam("effect_type");
    protected override void ApplyTo(WeaponInfo weapon) => weapon.AddEffectData(AbilityId, _effect);
}
