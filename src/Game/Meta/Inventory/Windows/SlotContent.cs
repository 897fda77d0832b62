using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>
/// A section of item tiles in a scrolling column. Only the rows in view have tiles, so hundreds of items cost no more than a few.
/// </summary>
public sealed class SlotContent : Component, ILateUpdate
{
    private const int SpareRows = 1;

    [Content(Required = true)] private ItemSlot _template = null!;
    [Content] private int _columns = 5;
    [Content] private float _cellSize = 99;
    [Content] private float _spacing = 12;

    /// <summary>The height that is left free above the tiles for a heading.</summary>
    [Content] private float _top = 57;

    /// <summary>The item with the index i is shown by the tile i modulo <see cref="_capacity"/>.</summary>
    private readonly Dictionary<int, ItemSlot> _tiles = [];
    private readonly List<string> _tutorialIds = [];
    private (int First, int End) _shown;
    private int _capacity = 1;

    public event Action<InventoryItemInfo>? ItemSelected;

    /// <summary>Raised when a tile has been given an item. Add marks here, since a tile loses them whenever it gets another item.</summary>
    public event Action<ItemSlot>? TileShown;

    public IReadOnlyList<InventoryItemInfo> Items { get; private set; } = [];

    private float Step => _cellSize + _spacing;

    /// <summary>Shows a tile for each of these items. Hides the section if there are none.</summary>
    public void DisplayItems(IEnumerable<InventoryItemInfo> items)
    {
        Items = [.. items];
        AssignTutorialIds();
        Get<LayoutElement>()!.PreferredHeight = _top + (Items.Count + _columns - 1) / _columns * Step - _spacing;
        Object.Active = Items.Count > 0;
        RefreshTiles();
    }

    public void RefreshTiles()
    {
        _shown = default;
        ShowRange(GetRangeInView());
    }

    public void LateUpdate()
    {
        var range = GetRangeInView();
        if (range != _shown)
            ShowRange(range);
    }

    private (int First, int End) GetRangeInView()
    {
        var view = Object.Parent!.Parent!.Rectangle!;
        var viewTop = Rectangle.PointFrom(view, view.LowerLeft + view.ShownSize).Y;
        var hiddenAbove = Rectangle.LowerLeft.Y + Rectangle.Height - _top - viewTop;
        var first = ((int)MathF.Floor(hiddenAbove / Step) - SpareRows) * _columns;
        var capacity = ((int)(view.Height / Step) + 2 + 2 * SpareRows) * _columns;
        if (capacity != _capacity)
            (_capacity, _shown) = (capacity, default);

        return (Math.Clamp(first, 0, Items.Count), Math.Clamp(first + capacity, 0, Items.Count));
    }

    private void ShowRange((int First, int End) range)
    {
        for (var index = range.First; index < range.End; index++)
        {
            if (index < _shown.First || index >= _shown.End)
                ShowTile(index);
        }

        _shown = range;
        foreach (var (key, tile) in _tiles)
            tile.Object.Active = key < _capacity && (key - range.First % _capacity + _capacity) % _capacity < range.End - range.First;
    }

    private void ShowTile(int index)
    {
        if (!_tiles.TryGetValue(index % _capacity, out var tile))
            _tiles[index % _capacity] = tile = CreateTile();

        tile.Rectangle.AnchoredPosition = new Vector2(index % _columns, -(index / _columns)) * Step
            + new Vector2(_cellSize / 2, -_cellSize / 2 - _top);
        tile.Set(Items[index]);
        tile.SetTutorialId(_tutorialIds[index]);
        TileShown?.Invoke(tile);
    }

    private ItemSlot CreateTile()
    {
        var tile = _template.Spawn(Object);
        (tile.Rectangle.Anchor, tile.Rectangle.Size) = (Vector2.UnitY, new Vector2(_cellSize));
        tile.Clicked += item => ItemSelected?.Invoke(item);
        return tile;
    }

    private void AssignTutorialIds()
    {
        var counts = new Dictionary<EquipmentType, int>();
        _tutorialIds.Clear();
        foreach (var item in Items)
        {
            var type = (item as EquipmentItemInfo)?.Data.Kind ?? EquipmentType.None;
            var number = counts.GetValueOrDefault(type);
            counts[type] = number + 1;
            _tutorialIds.Add($"{number}_Inventory_Equipment_Slot{(item is EquipmentItemInfo ? $"_{type}" : "")}");
        }
    }
}
