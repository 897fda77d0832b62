using Embermoor.Engine;
using R3;

namespace Gallery.Proving;

/// <summary>Game time stands while it is open; its tweens and its list go on.</summary>
public sealed class PauseWindow : Component
{
    [Content(Required = true)] private Rectangle _panel = null!;
    [Content(Required = true)] private Group _group = null!;
    [Content(Required = true)] private SceneObject _list = null!;
    [Content(Required = true)] private Template _row = null!;
    [Content] private List<VectorImage> _icons = [];

    private TimeHold? _hold;

    public void Close() => _panel.ScaleTo(0.92f, 0.12).Ease(Ease.QuadIn).OnEnd(() => Object.Active = false);

    protected override void OnCreated()
    {
        foreach (var button in Object.GetAllInChildren<Button>())
            if (button.Name is "Close" or "Go on")
                button.OnClick += Close;
        Own(BackKey.For(this).Subscribe(_ => Close()));
        foreach (var icon in _icons)
        {
            var row = _row.Spawn(_list);
            row.Find("Icon")!.Get<Image>()!.Picture = icon;
            row.Find("Name")!.Get<Label>()!.Text = char.ToUpperInvariant(icon.Name[0]) + icon.Name[1..].Replace('-', ' ');
        }
    }

    protected override void OnEnabled()
    {
        _hold = Time.Hold("Pause window");
        _panel.ScaleTo(1, 0.18).From(0.92f).Ease(Ease.BackOut);
        _group.FadeTo(1, 0.12).From(0f);
    }

    protected override void OnDisabled() => _hold?.Dispose();
}
