using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes;

/// <summary>
/// Hides its object while one of the modes in <see cref="HiddenIn"/> runs. If other code also hides the object, that has to use <see
/// cref="HideReasons"/>.
/// </summary>
public class ModeVisibility : Component
{
    public BattleModes HiddenIn { get; set; }
    public bool IsHiding => GameCore.Instance.BattleModeManager.IsRunning(HiddenIn);

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<BattleModesChangedEvent>(OnModesChanged);
        Refresh();
    }

    private void OnModesChanged(BattleModesChangedEvent e) => Refresh();

    private void Refresh() => Object.SetHidden(this, IsHiding);
}
