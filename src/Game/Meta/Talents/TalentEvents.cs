namespace Embermoor.Meta.Talents;

/// <param name="LevelsSum">The sum of all talent levels.</param>
public readonly record struct TalentsUpgradedEvent(int LevelsSum, TalentType TalentType, int TypeLevel) : IEvent;
