namespace Embermoor.Engine;

/// <summary>A shelf packer over a growing number of atlas pages, so that many small sprites share a draw call.</summary>
public sealed class AtlasPacker(int pageSize = 2048, int padding = 2)
{
    private struct Shelf
    {
        public int Page, Top, Height, Used;
    }

    private readonly List<Texture> _pages = [];
    private readonly List<Shelf> _shelves = [];
    private int _nextTop;

    public IReadOnlyList<Texture> Pages => _pages;

    /// <summary>What is larger than a page gets a texture of its own.</summary>
    public AtlasRegion Allocate(int width, int height)
    {
        int w = width + padding, h = height + padding;
        if (w + padding > pageSize || h + padding > pageSize)
            return new AtlasRegion(new Texture(width, height), 0, 0, width, height);

        var shelf = FindShelf(w, h);
        var place = _shelves[shelf];
        var result = new AtlasRegion(_pages[place.Page], place.Used, place.Top, width, height);
        place.Used += w;
        _shelves[shelf] = place;
        return result;
    }

    /// <summary>The lowest shelf that is high enough and does not waste more than a third.</summary>
    private int FindShelf(int width, int height)
    {
        var best = -1;
        for (var i = 0; i < _shelves.Count; i++)
        {
            var shelf = _shelves[i];
            if (shelf.Height >= height && shelf.Height <= height * 3 / 2 + 4 && shelf.Used + width <= pageSize
                && (best < 0 || shelf.Height < _shelves[best].Height))
            {
                best = i;
            }
        }

        return best >= 0 ? best : AddShelf(height);
    }

    private int AddShelf(int height)
    {
        height = (height + 3) / 4 * 4;
        if (_pages.Count == 0 || _nextTop + height > pageSize)
        {
            _pages.Add(new Texture(pageSize, pageSize));
            _nextTop = padding;
            height = Math.Min(height, pageSize - padding);
        }

        _shelves.Add(new Shelf { Page = _pages.Count - 1, Top = _nextTop, Height = height, Used = padding });
        _nextTop += height;
        return _shelves.Count - 1;
    }
}
