using System.Globalization;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Core.Collections;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Talents;

/// <summary>The rules of talents: what an upgrade costs, and which talents it can go to.</summary>
public sealed class TalentProgression
{
    private readonly Dictionary<TalentType, TalentBase> _talents = [];
    private readonly Dictionary<int, TalentProgressionData> _prices;
    private readonly Dictionary<TalentType, int> _levels;
    private readonly EventManager _events;
    private readonly Random _random;

    public TalentProgression(
        EventManager events, IEnumerable<TalentCommonData> talents, IEnumerable<TalentProgressionData> prices, TalentProgressionState state,
        Random random)
    {
        (_events, _levels, _random) = (events, state.Talents, random);
        foreach (var data in talents)
        {
            if (!_talents.TryGetValue(data.Type, out var talent))
            {
                talent = CreateInstance(data.Type) ?? throw new ArgumentException($"There is no talent {data.Type}");
                _talents.Add(data.Type, talent);
                _levels.TryAdd(data.Type, 0);
            }

            talent.AddData(data);
        }

        _prices = prices.ToDictionary(price => int.Parse(price.ID, CultureInfo.InvariantCulture));
        Level = _talents.Keys.Sum(GetTalentLevel);
    }

    /// <summary>The sum of all talent levels, which is the number of upgrades so far.</summary>
    public int Level { get; private set; }

    public int MaxLevel => _prices.Count;

    public float ScrollTimeReward => GetTalentParam(TalentType.TimeReward, keyIndex: 1);
    public float HeroProgressCurrencyTimeReward => GetTalentParam(TalentType.TimeReward, keyIndex: 2);

    /// <summary>The talents that the game uses, in the order in which they become available.</summary>
    public IEnumerable<TalentBase> EnabledTalents =>
        _talents.Values.Where(talent => talent.IsEnabled).OrderBy(talent => talent.GetData(talent.MinLevel)!.RequiredLevel);

    public static TalentBase? CreateInstance(TalentType type) => type switch
    {
        TalentType.Strength => new TalentStrength(),
        TalentType.Power => new TalentPower(),
        TalentType.Recover => new TalentRecover(),
        TalentType.IronBulwark => new TalentIronBulwark(),
        TalentType.Agile => new TalentAgile(),
        TalentType.Inspire => new TalentInspire(),
        TalentType.EnhanceEquipment => new TalentEnhanceEquipment(),
        TalentType.TimeReward => new TalentTimeReward(),
        TalentType.Glory => new TalentGlory(),
        TalentType.Range => new TalentRange(),
        TalentType.Vampirism => new TalentVampirism(),
        TalentType.Regeneration => new TalentRegeneration(),
        TalentType.CriticalChance => new TalentCriticalChance(),
        _ => null,
    };

    public CurrencyType GetCurrencyType() => GetCurrencyType(Level);
    public CurrencyType GetCurrencyType(int level) => _prices.GetValueOrDefault(level)?.CurrencyType ?? CurrencyType.Soft;
    public int GetCurrencyCost() => GetCurrencyCost(Level);
    public int GetCurrencyCost(int level) => _prices.GetValueOrDefault(level)?.CurrencyCost ?? 0;

    /// <summary>The level of a talent. Limited to the highest one, since a save of a later version may have more levels.</summary>
    public int GetTalentLevel(TalentType type) =>
        Math.Min(_levels.GetValueOrDefault(type), GetTalentData(type) is { } talent ? talent.MaxLevel : 0);

    public TalentBase? GetTalentData(TalentType type) => _talents.GetValueOrDefault(type);

    public float GetTalentParam(TalentType type, int keyIndex = 0) => GetTalentData(type)?.GetParam(GetTalentLevel(type), keyIndex) ?? 0;

    public List<TalentType> GetAvailableTalent() => GetAvailableTalent(Level);

    /// <summary>
    /// The talents that the next upgrade can go to, at this sum of all talent levels. A talent that becomes available at exactly this sum
    /// is the only one.
    /// </summary>
    public List<TalentType> GetAvailableTalent(int level)
    {
        var available = new List<TalentType>();
        foreach (var (type, talent) in _talents)
        {
            if (talent.GetData(GetTalentLevel(type) + 1) is not { Enable: true } next || level < next.RequiredLevel)
                continue;

            if (level == next.RequiredLevel)
                return [type];

            available.Add(type);
        }

        return available;
    }

    public TalentType GetRandomTalent(IReadOnlyList<TalentType> talents) => RandomSelectUtils.SelectRandom(talents, _random);

    public void UpgradeTalent(TalentType type)
    {
        Level++;
        _levels[type] = GetTalentLevel(type) + 1;
        _events.PushEvent<ReloadCharacterEvent>();
    }
}
