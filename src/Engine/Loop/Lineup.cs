namespace Embermoor.Engine;

/// <summary>Something with a turn in every frame while it is live.</summary>
internal interface IInLine
{
    /// <summary>Its place in the line; -1 when it stands in none.</summary>
    int Place { get; set; }

    void TakeTurn();
}

/// <summary>Who has a turn in one stage, in order of joining. Who joins during a pass first has one in the next.</summary>
internal sealed class Lineup
{
    private readonly List<IInLine?> _all = [];
    private int _gaps;

    public void Join(IInLine one)
    {
        if (one.Place >= 0)
            return;
        one.Place = _all.Count;
        _all.Add(one);
    }

    public void Leave(IInLine one)
    {
        if (one.Place < 0)
            return;
        _all[one.Place] = null;
        one.Place = -1;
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
                one.TakeTurn();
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
            _all[i]!.Place = i;
        _gaps = 0;
    }
}
