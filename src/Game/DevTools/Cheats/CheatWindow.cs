using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.DevTools.Cheats;

/// <summary>A pop-up of <see cref="CheatRow"/>s, which are built when it first opens.</summary>
public abstract class CheatWindow : FramedPopUp
{
    [Content(Required = true)] private CheatRow _row = null!;

    /// <summary>Shows the result of the button or text field that was used last.</summary>
    [Content(Required = true)] private Label _status = null!;

    private readonly List<CheatRow> _rows = [];

    protected abstract void Build();

    protected CheatRow AddRow(SceneObject list, string title, string note)
    {
        var row = _row.Spawn(list);
        row.Show(title, note);
        row.Used += status =>
        {
            _status.Text = status;
            Refresh();
        };
        _rows.Add(row);
        return row;
    }

    protected override void Refresh()
    {
        if (_rows.Count == 0)
            Build();

        _rows.ForEach(row => row.Refresh());
    }

    protected override void OnHidden()
    {
        _status.Text = "";
        base.OnHidden();
    }
}
