namespace Embermoor.Battle.Logic.Characters;

public interface IPlayerResistible
{
    /// <summary>Adds to what is there. Below 0 it is a weakness.</summary>
    /// <param name="id">A status effect, "physical", or "explosion" for barrels.</param>
    void AddResist(string id, float multiplier);
}
