namespace Embermoor.Battle.Logic.Characters;

public interface IPlayerResistible
{
    /// <summary>Adds a share to the hero's resistance against one kind of damage. A negative sum is a weakness.</summary>
    /// <param name="id">A status effect, "physical", or "explosion" for barrels.</param>
    void AddResist(string id, float multiplier);
}
