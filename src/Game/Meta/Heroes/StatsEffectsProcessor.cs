using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Heroes;

/// <summary>
/// Adds the bonuses of hero levels to a hero's stat: all his own, and those of other owned heroes that count for all heroes.
/// </summary>
public sealed class StatsEffectsProcessor
{
    private readonly IReadOnlyDictionary<string, List<HeroProgressData>> _effects;
    private readonly IReadOnlyDictionary<string, HeroState> _states;
    private readonly Dictionary<Stat, List<HeroProgressData>> _forAll = [];
    private readonly Dictionary<(string Hero, Stat Stat), List<HeroProgressData>> _forOne = [];

    public StatsEffectsProcessor(IReadOnlyDictionary<string, List<HeroProgressData>> effects, IReadOnlyDictionary<string, HeroState> states)
    {
        (_effects, _states) = (effects, states);
        foreach (var hero in states.Values)
        {
            if (hero.IsBought)
                Unlock(hero.Id, level => level <= hero.Level);
        }
    }

    /// <summary>Adds the bonuses of the level that the hero has just reached.</summary>
    public void OnHeroUpdated(string heroId) => Unlock(heroId, level => level == _states[heroId].Level);

    /// <summary>Adds the bonuses of all levels that a newly won hero already has.</summary>
    public void OnHeroGained(string heroId) => Unlock(heroId, level => level <= _states[heroId].Level);

    public float GetStatValue(string heroId, float baseValue, Stat stat)
    {
        var value = baseValue;
        if (_forOne.TryGetValue((heroId, stat), out var own))
            value = Combine(value, own);

        return _forAll.TryGetValue(stat, out var shared) ? Combine(value, shared) : value;
    }

    /// <summary>How much the bonuses of the hero's next level will add to a stat with this base value.</summary>
    public float GetNextGain(string heroId, float baseValue, Stat stat)
    {
        var (value, level) = (GetStatValue(heroId, baseValue, stat), _states[heroId].Level + 1);
        var effects = _effects.GetValueOrDefault(heroId, []).FindAll(effect => effect.Level == level && effect.Stat == stat);
        return Combine(value, effects) - value;
    }

    private static float Combine(float value, List<HeroProgressData> effects)
    {
        foreach (var effect in effects)
            value += effect.ValueKind == StatValueKind.PercentMultiplier ? value * effect.Value : effect.Value;

        return value;
    }

    private void Unlock(string heroId, Predicate<int> isReached)
    {
        foreach (var effect in _effects.GetValueOrDefault(heroId, []))
        {
            if (!isReached(effect.Level))
                continue;

            if (effect.EffectTarget == ProgressEffectTarget.Hero)
                Add(_forOne, (effect.ID, effect.Stat), effect);
            else if (effect.EffectTarget == ProgressEffectTarget.AllHeroes)
                Add(_forAll, effect.Stat, effect);
        }
    }

    private static void Add<TKey>(Dictionary<TKey, List<HeroProgressData>> lists, TKey key, HeroProgressData effect) where TKey : notnull
    {
        if (!lists.TryGetValue(key, out var list))
            lists[key] = list = [];

        list.Add(effect);
    }
}
