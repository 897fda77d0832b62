using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Heroes;

public sealed partial class HeroesManager
{
    private StatsEffectsProcessor _effects = null!;

    public int GetHeroesMaxProgress() => definitions.HeroesProgress.Count;

    public IReadOnlyList<HeroProgressData> GetHeroProgressData(string heroId) => definitions.HeroProgressById.GetValueOrDefault(heroId, []);

    /// <summary>How much attack the hero's next level adds. False if the hero is at the highest level or not owned.</summary>
    public bool TryGetNextHeroAttack(string heroId, out float attack) => TryGetNext(heroId, level => level.Damage, out attack);

    /// <summary>How much health the hero's next level adds. False if the hero is at the highest level or not owned.</summary>
    public bool TryGetNextHeroHp(string heroId, out float hp) => TryGetNext(heroId, level => level.Hp, out hp);

    public float GetStatValue(Stat stat) => GetStatValue(CurrentHero, stat);

    public float GetStatValue(string heroId, Stat stat) => GetStatValue(heroId, stat, GetRawStatValue(heroId, stat));

    /// <summary>The hero's base value of a stat, without the bonuses of his levels.</summary>
    public float GetRawStatValue(string heroId, Stat stat) => definitions.HeroStats[heroId].Stats.GetValueOrDefault(stat);

    /// <summary>
    /// Adds the heroes' level bonuses to a stat's total that was calculated elsewhere: all bonuses of the current hero, and those of other
    /// owned heroes that count for all heroes.
    /// </summary>
    public float GetStatValue(Stat stat, float total) => GetStatValue(CurrentHero, stat, total);

    public float GetStatValue(string heroId, Stat stat, float total) => _effects.GetStatValue(heroId, total, stat);

    /// <summary>How much the bonuses of the hero's next level add to a stat.</summary>
    public float GetNextEffects(string heroId, Stat stat) => _effects.GetNextGain(heroId, GetRawStatValue(heroId, stat), stat);

    public float GetHeroHp(string heroId)
    {
        var hp = GetStatValue(heroId, Stat.HP);
        foreach (var row in definitions.HeroesProgress)
            hp += IsReached(heroId, row) ? row.Hp : 0;

        return hp;
    }

    public float GetHeroAttack(string heroId)
    {
        var attack = GetStatValue(heroId, Stat.Damage);
        foreach (var row in definitions.HeroesProgress)
            attack += IsReached(heroId, row) ? row.Damage : 0;

        return attack;
    }

    private bool IsReached(string heroId, HeroesProgressData row) => row.Level <= _state.HeroStatesById[heroId].Level;

    private bool TryGetNext(string heroId, Func<HeroesProgressData, int> pick, out float value)
    {
        var next = GetHeroState(heroId) is { IsBought: true } ? GetNextLevelData(heroId) : null;
        value = next == null ? 0 : pick(next);
        return next != null;
    }
}
