using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.UI.World;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>What a template says about its fighter.</summary>
[Content]
public sealed class EnemySettings : IEnemySettings
{
    public float KnockBackMultiplier { get; set; } = 1;
    public HealthBarType HealthBarType { get; set; }
    public bool IsBoss { get; set; }

    /// <summary>Shows the heroic look a moment after it has come.</summary>
    public bool IsHeroic { get; set; }

    /// <summary>Its death sets <see cref="DividingResultEnemiesId"/> free.</summary>
    public bool IsDividing { get; set; }

    /// <summary>It may answer a summoning shot, with the same list.</summary>
    public bool IsCallMinions { get; set; }
    public bool IsHideHpBar { get; set; }

    /// <summary>Whoever aims at it measures to here.</summary>
    public float BodyRadius { get; set; }
    public List<string> DividingResultEnemiesId { get; set; } = [];

    IReadOnlyList<string> IEnemySettings.DividingResultEnemiesId => DividingResultEnemiesId;
}
