using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Home;

public sealed record TeleportToBaseWindowData : IWindowData
{
    public string WindowName => "TeleportToBaseWindow";
    public WindowType Type => WindowType.TeleportToBase;
    public WindowPriority Priority => WindowPriority.Adventure;
}

/// <summary>Asks before it sends the hero to the chapter's hub.</summary>
public sealed class TeleportToBaseWindow : FramedWindow<TeleportToBaseWindowData>
{
    [Content(Required = true)] private PriceButton _yes = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _yes.OnClick += GoHome;
        RefreshOn<BattleModesChangedEvent>();
    }

    // The request may have waited in the queue behind the window that started a dungeon.
    protected override void Refresh() => _yes.Available = GameCore.Instance.BattleModeManager.Running == BattleModes.None;

    private void GoHome()
    {
        HideRequest();
        BattleController.Instance.RespawnPlayer();
        AudioController.Instance.PlaySound(UISounds.ChapterSelect);
        GameCore.Instance.EventManager.PushEvent<TeleportToBaseTriggeredEvent>();
    }
}
