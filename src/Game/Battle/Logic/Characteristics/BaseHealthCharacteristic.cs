using Embermoor.Battle.Logic.Characters;

namespace Embermoor.Battle.Logic.Characteristics;

/// <summary>The health of a fighter. All damage and healing goes through this class.</summary>
public class BaseHealthCharacteristic(float baseMaxHealth, Random random)
{
    public event Action? HPChanged;

    /// <summary>Raised when the last life is lost.</summary>
    public event Action<HitType, HitInfo>? Died;

    /// <summary>
    /// Raised before health is lost, with the damage and with the health that it really takes. A dodged hit is reported as a miss with 0.
    /// </summary>
    public event Action<float, float, HitType, HitInfo>? DamageReceived;

    /// <summary>Raised when a life is lost and another one has begun, with full health.</summary>
    public event Action? ExtraLifeStarted;
    public event Action? RiseStart;
    public event Action? RiseFinished;

    /// <summary>Raised with the amount of each heal. What it really gave is <see cref="LastGain"/>.</summary>
    public event Action<float>? Healed;
    public event Action<float>? MaxHpDecreased;

    public float Health { get; protected set; } = baseMaxHealth;

    /// <summary>The health that the latest heal gave: 0 if none was missing.</summary>
    public float LastGain { get; private set; }

    /// <summary>The maximum without <see cref="HealthBonus"/>. The setter raises no event and doesn't change the health.</summary>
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

    /// <summary>How much of the damage that the fighter deals heals him, in percent.</summary>
    public float VampirismPercent { get; protected set; }

    /// <summary>
    /// Whether all kinds of damage hurt the fighter. If not, only collisions do, as for the hero after <c>IBattleRun.StageCompleted</c>.
    /// </summary>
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

    /// <summary>Takes health away. With less than 1 left, a life is lost.</summary>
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

    /// <summary>Adds health, even to a dead fighter, for revivals. Anything that heals has to check <see cref="IsAlive"/> first.</summary>
    public void AddHealth(float value)
    {
        if (Health >= MaxHealth)
            return;

        Health = Math.Clamp(Health + value, 0, MaxHealth);
        RaiseHpChanged();
    }

    /// <summary>Heals a living fighter and raises <see cref="Healed"/>, so that the gain is shown.</summary>
    public void ApplyHeal(float value)
    {
        if (value <= 0 || !IsAlive)
            return;

        var before = Health;
        AddHealth(value);
        LastGain = Health - before;
        Healed?.Invoke(value);
    }

    /// <summary>Heals this fighter by a share of the damage that he has just dealt.</summary>
    public void ApplyVampirismHeal(float damage) => ApplyHeal(VampirismPercent * damage / 100);

    /// <summary>Sets the health to a value. Less than 1 costs a life.</summary>
    public void SetHealth(float newHealth)
    {
        var difference = newHealth - Health;
        if (difference >= 0)
            AddHealth(difference);
        else
            RemoveHealth(-difference, HitType.None, new HitInfo(HitType.None, difference));
    }

    /// <summary>Starts a revival: the health is full, and nothing can hurt the fighter until <see cref="RiseFinish"/>.</summary>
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
        Health = LastGain = BaseMaxHealth;
        Healed?.Invoke(BaseMaxHealth);
        ExtraLifeStarted?.Invoke();
        RaiseHpChanged();
    }
}
