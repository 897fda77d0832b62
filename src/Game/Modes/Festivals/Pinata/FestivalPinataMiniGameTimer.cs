using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Festivals.Pinata;

/// <summary>Shows on the HUD how long the hero has for the pinata.</summary>
public sealed class FestivalPinataMiniGameTimer : Component, IUpdate
{
    [Content(Required = true)] private Label _timerText = null!;

    private PinataPen? _pen;
    private int _shown = -1;

    public void Update()
    {
        if (_pen is not { IsDestroyed: false, Boss: not null })
        {
            Hide();
            return;
        }

        var seconds = Math.Max(0, (int)MathF.Ceiling(_pen.SecondsLeft));
        if (seconds != _shown)
            (_shown, _timerText.Text) = (seconds, $"{seconds / 60 % 60:00}:{seconds % 60:00}");
    }

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<ShowTimerForPinataEvent>(Show);
        GameCore.Instance.EventManager.SubscribeTo<KillPinataFestivalMiniGameEvent>(OnPinataKilled);
        Hide();
    }

    private void OnPinataKilled(KillPinataFestivalMiniGameEvent e) => Hide();
    private void Hide() => Object.SetHidden(this, true);

    private void Show(ShowTimerForPinataEvent e)
    {
        _pen = Scenes.Find<PinataPen>();
        Object.SetHidden(this, false);
    }
}
