using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Effects;
using Embermoor.Battle.Logic.Pets;

namespace Embermoor.Battle.Logic.Abilities;

/// <summary>
/// Where the hero has an ability from: himself, the type of his weapon, his items, the run, an active skill of his amulet or trophy, or his
/// ultimate. Abilities are applied in this order.
/// </summary>
public enum AbilitySource { Hero, Weapon, Items, Run, Skill, Ultimate }

/// <summary>
/// All abilities that the hero holds at the moment, from all sources. Starts and stops their effects whenever the list changes.
/// </summary>
/// <param name="enemies">Takes the abilities that are meant for all enemies.</param>
public sealed class HeldAbilities(PlayerCharacter hero, ICharacteristicHolder enemies, PetsSystem pets) : IDisposable
{
    private static readonly AbilitySource[] Sources = Enum.GetValues<AbilitySource>();

    private readonly Dictionary<AbilitySource, List<Ability>> _bySource = Sources.ToDictionary(source => source, _ => new List<Ability>());

    public IReadOnlyList<Ability> All { get; private set; } = [];

    public IReadOnlyList<Ability> Of(AbilitySource source) => _bySource[source];

    /// <summary>
    /// All lasting abilities if the hero's own and those of his items were these. His ultimate and his active skills last for seconds only.
    /// Changes nothing.
    /// </summary>
    public IReadOnlyList<Ability> GetAllWith(IReadOnlyList<Ability> ofHero, IReadOnlyList<Ability> ofItems) =>
    [
        .. Sources.SelectMany(source => source switch
        {
            AbilitySource.Hero => ofHero,
            AbilitySource.Items => ofItems,
            AbilitySource.Skill or AbilitySource.Ultimate => [],
            _ => _bySource[source],
        }),
    ];

    /// <summary>Adds an ability of the run. Effects that act only once act here, and never again.</summary>
    public void Gain(AbilityData data)
    {
        var ability = new Ability(data);
        _bySource[AbilitySource.Run].Add(ability);
        Change([], [ability], isPick: true);
        foreach (var effect in OfHero([ability], EffectSort.Once))
            effect.ApplyTo(hero);
    }

    /// <summary>Replaces all abilities of a source. Those that stay in the list keep running.</summary>
    public void Replace(AbilitySource source, IEnumerable<AbilityData> abilities) => Replace((source, abilities));

    /// <summary>
    /// Replaces the abilities of several sources in one change, so that no effect starts while a part of the hero's numbers is missing.
    /// </summary>
    public void Replace(params ReadOnlySpan<(AbilitySource Source, IEnumerable<AbilityData> Abilities)> contents)
    {
        List<Ability> lost = [], gained = [];
        foreach (var (source, abilities) in contents)
        {
            var earlier = _bySource[source];
            _bySource[source] = [.. abilities.Select(data => Take(earlier, data) ?? Create(data, gained))];
            lost.AddRange(earlier);
        }

        Change(lost, gained, isPick: false);
    }

    /// <summary>Ends the effects of all abilities.</summary>
    public void Dispose() => Stop(All);

    private static Ability? Take(List<Ability> from, AbilityData data)
    {
        var ability = from.Find(held => held.Data.ID == data.ID);
        if (ability != null)
            from.Remove(ability);

        return ability;
    }

    private static Ability Create(AbilityData data, List<Ability> gained)
    {
        var ability = new Ability(data);
        gained.Add(ability);
        return ability;
    }

    private void Change(List<Ability> lost, List<Ability> gained, bool isPick)
    {
        All = [.. Sources.SelectMany(source => _bySource[source])];
        hero.Abilities = All;
        Stop(lost);

        // Blades are added before the numbers are calculated, since tarot cards strengthen them. Other running effects start after that,
        // because they take their strength from the numbers.
        var running = OfHero(gained, EffectSort.Running).ToLookup(effect => effect.Kind == EffectKind.Activator);
        foreach (var blade in running[true])
            blade.ApplyTo(hero);

        hero.Recalculate(isPick);
        foreach (var effect in running[false])
            effect.ApplyTo(hero);

        foreach (var effect in Of(gained, AbilityTarget.Enemies))
            effect.ApplyTo(enemies);

        foreach (var ability in gained.Where(ability => ability.Data.Target == AbilityTarget.Pets))
            pets.AddEffects(ability.Effects);
    }

    private void Stop(IReadOnlyList<Ability> abilities)
    {
        foreach (var effect in Of(abilities, AbilityTarget.Player))
            effect.RemoveFrom(hero);

        foreach (var effect in Of(abilities, AbilityTarget.Enemies))
            effect.RemoveFrom(enemies);

        pets.RemoveEffects([.. Of(abilities, AbilityTarget.Pets)]);
    }

    private static IEnumerable<Effect> OfHero(IEnumerable<Ability> abilities, EffectSort sort) =>
        Of(abilities, AbilityTarget.Player).Where(effect => effect.Kind.Sort() == sort);

    private static IEnumerable<Effect> Of(IEnumerable<Ability> abilities, AbilityTarget target) =>
        abilities.Where(ability => ability.Data.Target == target).SelectMany(ability => ability.Effects);
}
