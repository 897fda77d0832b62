namespace Embermoor.Engine;

/// <summary>Something with a turn in every frame while it is live.</summary>
internal interface IUpdateListItem
{
    /// <summary>Its place in the line; -1 when it stands in none.</summary>
    int ListIndex { get; set; }

    void Tick();
}

/// <summary>Who has a turn in one stage, in order of joining. Who joins during a pass first has one in the next.</summary>
internal sealed class UpdateList
{
    private readonly List<IUpdateListItem?> _all = [];
    private int _gaps;

    public void Add(IUpdateListItem one)
    {
        if (one.ListIndex >= 0)
            return;
        one.ListIndex = _all.Count;
        _all.Add(one);
    }

    public void Remove(IUpdateListItem one)
    {
        if (one.ListIndex < 0)
            return;
        _all[one.ListIndex] = null;
        one.ListIndex = -1;
        _gaps++;
    }

    public void Run()
    {
        if (_gaps > 0)
            CloseGaps();
        var count = _all.Count;
        for (var i = 0; i < count; i++)
        {
            if (_all[i] is not { } one)
                continue;
            try
            {
                one.Tick();
            }
            catch (Exception error)
            {
                Log.Exception(error, one);
            }
        }
    }

    private void CloseGaps()
    {
        _all.RemoveAll(static one => one == null);
        for (var i = 0; i < _all.Count; i++)
            _all[i]!.ListIndex = i;
        _gaps = 0;
    }
}
