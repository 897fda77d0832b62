using Embermoor.Core.Balance;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;

namespace Embermoor.Battle.Logic.Abilities;

/// <summary>All abilities there are, and which of them a chapter offers.</summary>
public sealed class AbilitiesManager(IStateProvider state, ILog log, EventManager eventManager, CommonData definitions)
    : Manager(state, log, eventManager)
{
    public IReadOnlyDictionary<string, AbilityData> AbilityDataById { get; } = definitions.Abilities.ToDictionary(ability => ability.ID);

    /// <summary>Creates the ability with this id. Throws if no definition has the id.</summary>
    public Ability GetAbility(string id) => new(AbilityDataById[id]);

    public List<Ability> GetAbilities(IEnumerable<string> ids) => [.. ids.Select(GetAbility)];

    public IReadOnlyList<AbilityData> GetChapterUnlockAbilities(string chapterId) =>
        [.. definitions.Abilities.Where(ability => !ability.IsHidden && ability.OpensOnChapter(chapterId))];

    /// <summary>The abilities that this chapter and all chapters before it offer.</summary>
    public IReadOnlyList<AbilityData> GetAvailableAbilities(string chapterId)
    {
        var chapters = ConstDefaults.SceneName.ChapterNames;
        var place = Math.Max(chapters.IndexOf(chapterId), 0);
        return [.. chapters.Keys.Take(place + 1).SelectMany(GetChapterUnlockAbilities)];
    }

    /// <summary>The definitions of the abilities with these ids. Leaves out ids that no definition has any more.</summary>
    public IEnumerable<AbilityData> Find(IEnumerable<string> ids) =>
        ids.Where(AbilityDataById.ContainsKey).Select(id => AbilityDataById[id]);
}
