using System.Numerics;
using Embermoor.Engine;
using R3;

namespace Gallery.Proving;

/// <summary>Counters, and the button that opens the pause window.</summary>
public sealed class Display : Component, IUpdate
{
    private const int KillsPerLevel = 40;

    [Content(Required = true)] private Label _kills = null!;
    [Content(Required = true)] private Label _gems = null!;
    [Content(Required = true)] private Label _pictures = null!;
    [Content(Required = true)] private Label _level = null!;
    [Content(Required = true)] private Rectangle _experience = null!;
    [Content(Required = true)] private Button _pause = null!;
    [Content(Required = true)] private PauseWindow _window = null!;

    private (int, int, int) _shown = (-1, -1, -1);

    public void Update()
    {
        if (Scenes.Find<Field>()?.Hero is not { } hero)
            return;
        var now = (hero.Kills, hero.Gems, (int)MathF.Round(1 / MathF.Max(Rendering.LastFrameSeconds, 0.001f)));
        if (now == _shown || Clock.Real.Frames % 15 != 0)
            return;
        _shown = now;
        (_kills.Text, _gems.Text, _pictures.Text) = ($"{now.Kills}", $"{now.Gems}", $"{now.Item3}");
        _level.Text = $"{now.Kills / KillsPerLevel + 1}";
        _experience.AnchorMax = new Vector2(now.Kills % KillsPerLevel / (float)KillsPerLevel, 1);
    }

    protected override void OnCreated()
    {
        _pause.OnClick += Open;
        Own(BackKey.For(this).Subscribe(_ => Open()));
    }

    private void Open() => _window.Object.Active = true;
}
