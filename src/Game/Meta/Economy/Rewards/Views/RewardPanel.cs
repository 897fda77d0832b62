using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>Prizes that are revealed one by one, the best last. A few are cards with the best in the middle; many are tiles.</summary>
public sealed class RewardPanel : Component
{
    private const int MaxCards = 7;
    private const double LongestStagger = 1.2, PauseBeforeBest = 0.25;

    [Content(Required = true)] private ListView _cards = null!;
    [Content(Required = true)] private ListView _tiles = null!;
    [Content] private float _bestCardScale = 1.14f;

    private readonly List<RewardView> _views = [];
    private RewardView? _best;
    private Tween? _reveal;

    /// <summary>The views of the displayed rewards, from left to right.</summary>
    public IReadOnlyList<RewardView> Views => _views;

    /// <summary>Lays out the content of a chest.</summary>
    public void Set(RewardItems reward) => Set(new RewardEntries(reward).ForChest());

    /// <summary>Lays out a view for each reward. The views stay hidden until they are revealed.</summary>
    public void Set(IReadOnlyList<ItemEntry> entries)
    {
        _reveal?.Stop();
        _views.Clear();
        _best = null;

        var areCards = entries.Count <= MaxCards;
        var order = entries.Index().ToList();
        var (bestIndex, _) = order.Where(prize => prize.Item.Rarity > Rarity.Common || entries.Count == 1)
            .OrderByDescending(prize => prize.Item.Rarity).FirstOrDefault((-1, null!));
        if (areCards && bestIndex >= 0)
        {
            order.RemoveAt(bestIndex);
            order.Insert(entries.Count / 2, (bestIndex, entries[bestIndex]));
        }

        (_cards.Object.Active, _tiles.Object.Active) = (areCards, !areCards);
        (areCards ? _cards : _tiles).Fill(order, (RewardView view, (int Index, ItemEntry Item) prize) =>
        {
            var isBest = prize.Index == bestIndex;
            view.Set(prize.Item, isBest);
            view.Transform.LocalScale = new Vector3(isBest && areCards ? _bestCardScale : 1);
            _views.Add(view);
            _best = isBest ? view : _best;
        });

        if (!areCards)
            FitTiles(entries.Count);
        Layout.Rebuild(Rectangle);
    }

    /// <summary>Shows all rewards at once. A running reveal animation stops without calling its callback.</summary>
    public void Show()
    {
        _reveal?.Stop();
        _views.ForEach(view => view.Show());
    }

    /// <param name="startPosition">Where the rewards fly in from; null lets them grow in their places.</param>
    /// <param name="delay">Seconds from one reward to the next; less if there are many.</param>
    public void Show(Vector3? startPosition, float startScale, double delay, double duration, Action? onShown = null)
    {
        _reveal?.Stop();
        var step = Math.Min(delay, LongestStagger / Math.Max(1, _views.Count));
        var reveal = new Sequence(this);
        foreach (var (index, view) in _views.OrderBy(view => view == _best).Index())
        {
            var pause = view == _best && index > 0 ? PauseBeforeBest : 0;
            reveal.Insert(index * step + pause, view.Show(startPosition, startScale, duration));
        }

        _reveal = reveal.OnEnd(() =>
        {
            Show();
            onShown?.Invoke();
        });
    }

    protected override void OnDisabled() => _reveal?.Stop();

    /// <summary>Arranges the tiles in two rows, or in more rows of smaller tiles if two would be too wide.</summary>
    private void FitTiles(int count)
    {
        var grid = _tiles.Get<Grid>()!;
        var rows = Enumerable.Range(2, count).MaxBy(ScaleFor);
        (grid.Columns, _tiles.Transform.LocalScale) = (ColumnsFor(rows), new Vector3(ScaleFor(rows)));

        int ColumnsFor(int rows) => (count + rows - 1) / rows;

        float ScaleFor(int rows)
        {
            var scale = Rectangle.ShownSize / (new Vector2(ColumnsFor(rows), rows) * (grid.CellSize + grid.Spacing) - grid.Spacing);
            return Math.Min(1, Math.Min(scale.X, scale.Y));
        }
    }
}
