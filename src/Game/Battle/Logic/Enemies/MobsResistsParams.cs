namespace Embermoor.Battle.Logic.Enemies;

/// <summary>An enemy's resistances and weaknesses: shares of damage, by a status effect's id or <see cref="Physical"/>.</summary>
/// <param name="Resistance">Taken off.</param>
/// <param name="Weakness">Added.</param>
public readonly record struct MobsResistsParams(IReadOnlyDictionary<string, float> Resistance, IReadOnlyDictionary<string, float> Weakness)
{
    /// <summary>The key for all damage that no status effect deals.</summary>
    public const string Physical = "physical";
}
