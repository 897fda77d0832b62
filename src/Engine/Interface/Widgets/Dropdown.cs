using System.Numerics;
using R3;

namespace Embermoor.Engine;

/// <summary>One of several options, chosen from a list that opens below or above.</summary>
public sealed class Dropdown : Control, IPointerClick
{
    private const float RowHeight = 60, MostHeight = 480, Padding = 12;

    private readonly List<string> _options = [];
    private SceneObject? _list;

    /// <summary>Shows the chosen option.</summary>
    public Label? Caption { get; set; }

    /// <summary>Only when the player has chosen another one.</summary>
    public event Action<int>? OnChanged;

    public IReadOnlyList<string> Options => _options;

    /// <summary>The number of the chosen option.</summary>
    public int Value
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public bool IsOpen => _list.Exists();

    public void AddOptions(IEnumerable<string> options)
    {
        _options.AddRange(options);
        Show();
    }

    public void Close()
    {
        if (_list.Exists())
            _list.Destroy();
        _list = null;
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button != 0 || !IsUsable)
            return;

        if (IsOpen)
            Close();
        else if (_options.Count > 0)
            Open();
    }

    private void Choose(int option)
    {
        Close();
        if (option == Value)
            return;

        Value = option;
        OnChanged?.Invoke(option);
    }

    /// <summary>The list gets its own canvas on top, with a transparent blocker behind it that catches clicks elsewhere.</summary>
    private void Open()
    {
        var here = Object.Rectangle!;
        var canvas = Canvas.Make($"{Name} list", CanvasOrder.StoreCards);
        _list = canvas.Object;
        _list.Add<BackLayer>();
        canvas.Own(BackKey.For(canvas).Subscribe(_ => Close()));
        var sheet = new SceneObject("Sheet", _list);
        sheet.Rectangle!.Margin = default;
        sheet.Add<Image>().Colour = Colour.Clear;
        sheet.Add<Button>().OnClick += Close;

        var height = MathF.Min(MostHeight, _options.Count * RowHeight + Padding * 2);
        var corner = here.ToWorld(new Vector3(here.LowerLeft, 0));
        var above = corner.Y < height + 20;
        var panel = new SceneObject("Panel", _list);
        var frame = panel.Rectangle!;
        (frame.Anchor, frame.Pivot, frame.Size) = (Vector2.Zero, new Vector2(0, above ? 0 : 1), new Vector2(here.Width, height));
        frame.AnchoredPosition = new Vector2(corner.X, above ? corner.Y + here.Height + 8 : corner.Y - 8);
        panel.Add<Image>().Piece = "Bubble";
        Fill(panel);
    }

    private void Fill(SceneObject panel)
    {
        var view = new SceneObject("View", panel);
        view.Rectangle!.Margin = new Edges(Padding);
        view.Add<Mask>();
        var content = new SceneObject("Content", view);
        var rows = content.Rectangle!;
        (rows.AnchorMin, rows.AnchorMax, rows.Pivot, rows.Size) = (
            Vector2.UnitY, Vector2.One, Vector2.UnitY, new Vector2(0, RowHeight * _options.Count));
        content.Add<Column>().Stretch = true;
        panel.Add<ScrollView>().Content = rows;
        for (var i = 0; i < _options.Count; i++)
            AddRow(content, i);
    }

    private void AddRow(SceneObject content, int option)
    {
        var row = new SceneObject(_options[option], content);
        row.Rectangle!.Size = new Vector2(100, RowHeight);
        row.Add<Image>().Piece = "Option";
        var button = row.Add<Toggle>();
        button.IsOn = option == Value;
        button.OnChanged += _ => Choose(option);
        var label = new SceneObject("Text", row).Add<Label>();
        label.Rectangle!.Margin = new Edges(18, 0, 18, 0);
        (label.Text, label.Fit, label.TakesPointer) = (_options[option], true, false);
        if (!Caption.Exists())
            return;

        (label.Font, label.Size, label.Look, label.AlignX, label.Colour) = (
            Caption.Font, Caption.Size, Caption.Look, AlignX.Left, Caption.Colour);
    }

    private void Show()
    {
        if (Caption.Exists())
            Caption.Text = Value >= 0 && Value < _options.Count ? _options[Value] : "";
    }

    private protected override void EngineDisabled()
    {
        Close();
        base.EngineDisabled();
    }
}
