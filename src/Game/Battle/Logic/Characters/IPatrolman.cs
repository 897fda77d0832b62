namespace Embermoor.Battle.Logic.Characters;

/// <summary>A guard of the settlement. What he kills pays nobody.</summary>
public interface IPatrolman : ICharacter;
