namespace Embermoor.Meta.Talents;

/// <param name="LevelsSum">How many steps were taken.</param>
public readonly record struct TalentsUpgradedEvent(int LevelsSum, TalentType TalentType, int TypeLevel) : IEvent;
