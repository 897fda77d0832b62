using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>A reward as a row of tiles, for offers, quests and prices. Tiles are kept and used again.</summary>
public sealed class LootPanel : Component
{
    [Content(Required = true)] private ItemSlot _tileTemplate = null!;
    /// <summary>Tiles that are placed in the markup. They are used before any is made.</summary>
    [Content] private List<ItemSlot> _tiles = [];
    [Content] private Template? _separatorTemplate = null;
    /// <summary>Shows what came out of a random set instead of the set. Only for a reward that has been given.</summary>
    [Content] private bool _showNestedRandomItems = false;
    /// <summary>Whether an amount of 1 is written too, as "x1".</summary>
    [Content] private bool _forceAmount = false;

    private readonly List<SceneObject> _separators = [];

    public IEnumerable<ItemSlot> Tiles => _tiles.Where(tile => tile.Object.Active);

    public void ShowReward(RewardItems reward) => Show(new RewardEntries(reward, _showNestedRandomItems).ForOffer());

    public void Show(params IReadOnlyList<ItemEntry> entries)
    {
        while (_tiles.Count < entries.Count)
            _tiles.Add(_tileTemplate.Spawn(Object));

        foreach (var (index, tile) in _tiles.Index())
        {
            (tile.Object.Active, tile.ForceAmount) = (index < entries.Count, _forceAmount);
            if (index < entries.Count)
                tile.Set(entries[index]);
        }

        if (_separatorTemplate != null)
            UpdateSeparators(_separatorTemplate, entries.Count - 1);
    }

    private void UpdateSeparators(Template template, int count)
    {
        while (_separators.Count < count)
            _separators.Add(template.Spawn(Object));

        foreach (var (index, separator) in _separators.Index())
            (separator.Active, separator.SiblingIndex) = (index < count, 2 * index + 1);
    }
}
