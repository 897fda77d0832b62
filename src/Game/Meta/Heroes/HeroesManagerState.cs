namespace Embermoor.Meta.Heroes;

public sealed class HeroesManagerState : TrackingState
{
    public required string SelectedHero { get; set; }
    public Dictionary<string, HeroState> HeroStatesById { get; } = [];
}

public interface IHeroState
{
    string Id { get; }
    int Level { get; }
    bool IsBought { get; }
    string? SelectedSkin { get; }
    bool IsDiscovered { get; }
}

public sealed class HeroState : IHeroState
{
    public required string Id { get; init; }
    public int Level { get; set; } = 1;
    public bool IsBought { get; set; }
    public string? SelectedSkin { get; set; }

    /// <summary>Whether the player has looked at this hero.</summary>
    public bool IsDiscovered { get; set; }
}
