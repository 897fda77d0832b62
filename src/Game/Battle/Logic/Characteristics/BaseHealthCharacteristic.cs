using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>Where every damage ends and every heal lands, for all fighters.</summary>
public class BaseHealthCharacteristic(float baseMaxHealth, Random random)
{
    public event Action? HPChanged;

    /// <summary>The last life is lost.</summary>
    public event Action<HitType, HitInfo>? Died;

    /// <summary>Damage, and how much of it there was health for. Comes before the loss; a dodged hit comes as a miss with 0.</summary>
    public event Action<float, float, HitType, HitInfo>? DamageReceived;
    public event Action? RiseStart;
    public event Action? RiseFinished;
    public event Action<float>? Healed;
    public event Action<float>? MaxHpDecreased;

    public float Health { get; protected set; } = baseMaxHealth;

    /// <summary>Without <see cref="HealthBonus"/>. Assigning only stores.</summary>
    public float BaseMaxHealth { get; set; } = baseMaxHealth;

    /// <summary>Assigning sets <see cref="BaseMaxHealth"/>. A lower maximum takes health down with it; a higher one doesn't heal.</summary>
    public float MaxHealth
    {
        get => BaseMaxHealth * HealthBonus;
        set
        {
            var drop = BaseMaxHealth - value;
            BaseMaxHealth = value;
            if (drop > 0)
            {
                if (Health > value)
                    Health = MaxHealth;

                RaiseMaxHpDecreased(drop);
            }

            RaiseHpChanged();
        }
    }

    public virtual float HealthBonus => 1;
    public bool IsAlive => Health > 0;

    public virtual int LifesCount { get; set; } = 1;
    public virtual bool IsRising { get; protected set; }
    public float DodgeChance { get; set; }

    /// <summary>How many abilities raise the maximum, less those that lower it.</summary>
    public int MaxHealthRate { get; set; }

    /// <summary>In percent of the damage dealt.</summary>
    public float VampirismPercent { get; protected set; }

    /// <summary>Between a completed stage and the next one only contacts hurt.</summary>
    public bool IsDamageEnabled { get; set; } = true;

    public void AddDodgeChance(float chance) => DodgeChance += chance;

    public virtual void ApplyDamage(float value, HitType type, HitInfo hitInfo)
    {
        if (!IsAlive || IsRising || (!IsDamageEnabled && type != HitType.Collision))
            return;

        if (DodgeChance != 0 && random.NextDouble() <= DodgeChance)
        {
            DamageReceived?.Invoke(0, 0, HitType.Miss, hitInfo);
            return;
        }

        var taken = Math.Clamp(value, 0, Health);
        DamageReceived?.Invoke(value, taken, type, hitInfo);
        RemoveHealth(taken, type, hitInfo);
    }

    /// <summary>Less than 1 health is death.</summary>
    public void RemoveHealth(float value, HitType type, HitInfo hitInfo)
    {
        Health -= value;
        if (Health >= 1)
        {
            RaiseHpChanged();
            return;
        }

        Health = 0;
        RaiseHpChanged();
        LifesCount--;
        if (LifesCount > 0)
            StartExtraLife();
        else
            Died?.Invoke(type, hitInfo);
    }

    /// <summary>Also for the dead: reviving and restoring use it. Whoever heals asks <see cref="IsAlive"/> first.</summary>
    public void AddHealth(float value)
    {
        if (Health >= MaxHealth)
            return;

        Health = Math.Clamp(Health + value, 0, MaxHealth);
        RaiseHpChanged();
    }

    /// <summary>Heals the living, and shows it.</summary>
    public void ApplyHeal(float value)
    {
        if (value <= 0 || !IsAlive)
            return;

        AddHealth(value);
        Healed?.Invoke(value);
    }

    /// <summary>After a hit that this fighter landed.</summary>
    public void ApplyVampirismHeal(float damage) => ApplyHeal(VampirismPercent * damage / 100);

    /// <summary>Can cost a life.</summary>
    public void SetHealth(float newHealth)
    {
        var difference = newHealth - Health;
        if (difference >= 0)
            AddHealth(difference);
        else
            RemoveHealth(-difference, HitType.None, new HitInfo(HitType.None, difference));
    }

    /// <summary>Full of health, but not to be hurt before <see cref="RiseFinish"/>.</summary>
    public void TryToRise()
    {
        LifesCount = Math.Max(LifesCount, 1);
        IsRising = true;
        Health = MaxHealth;
        RiseStart?.Invoke();
        RaiseHpChanged();
    }

    public void RiseFinish()
    {
        IsRising = false;
        RiseFinished?.Invoke();
    }

    protected virtual void RaiseHpChanged() => HPChanged?.Invoke();
    protected void RaiseMaxHpDecreased(float by) => MaxHpDecreased?.Invoke(by);

    private void StartExtraLife()
    {
        Health = BaseMaxHealth;
        Healed?.Invoke(BaseMaxHealth);
        RaiseHpChanged();
    }
}
