namespace Embermoor.Engine;

/// <summary>Something that is updated every frame while it is live.</summary>
internal interface IUpdateListItem
{
    /// <summary>Its index in the update list; -1 when it is in none.</summary>
    int ListIndex { get; set; }

    void Tick();
}

/// <summary>The items updated in one stage, in the order they were added. Items added during a pass first run in the next.</summary>
internal sealed class UpdateList
{
    private readonly List<IUpdateListItem?> _all = [];
    private int _gaps;

    public void Add(IUpdateListItem item)
    {
        if (item.ListIndex >= 0)
            return;

        item.ListIndex = _all.Count;
        _all.Add(item);
    }

    public void Remove(IUpdateListItem item)
    {
        if (item.ListIndex < 0)
            return;

        _all[item.ListIndex] = null;
        item.ListIndex = -1;
        _gaps++;
    }

    public void Run()
    {
        if (_gaps > _all.Count / 8)
            Compact();
        var count = _all.Count;
        for (var i = 0; i < count; i++)
        {
            if (_all[i] is not { } item)
                continue;

            try
            {
                item.Tick();
            }
            catch (Exception error)
            {
                Log.Exception(error, item);
            }
        }
    }

    private void Compact()
    {
        _all.RemoveAll(static item => item == null);
        for (var i = 0; i < _all.Count; i++)
            _all[i]!.ListIndex = i;
        _gaps = 0;
    }
}
