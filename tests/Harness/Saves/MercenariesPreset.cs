namespace Harness.Saves;

/// <summary>In a late game the watchman has reached the altar.</summary>
internal sealed class MercenariesPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        game.Hire("watchman", age == SaveAge.Late ? 5 : 2);
        game.FillMercenaryBags();
    }
}
