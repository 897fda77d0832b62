using Embermoor.Engine;
using Embermoor.UI.Tutorial.Markers;

namespace Embermoor.UI.Tutorial.Actions;

/// <summary>Locks or unlocks buttons until the step ends.</summary>
public sealed class ActionSetButtonsInteractivityData : ActionBaseData
{
    public List<string> ButtonNames { get; set; } = [];
    public bool State { get; set; }
    public override bool IsNullOrEmpty => ButtonNames.Count == 0;

    public override IActionBase CreateAction() => new ActionSetButtonsInteractivity(this);
}

public sealed class ActionSetButtonsInteractivity(ActionSetButtonsInteractivityData data) : ActionBase
{
    protected override void OnRun()
    {
        var markers = Scenes.FindAll<TutorialHelperButton>();
        foreach (var name in data.ButtonNames)
        {
            if (markers.Find(marker => marker.ButtonName == name) is { } found)
                Switch(found);
        }
    }

    private void Switch(TutorialHelperButton marker)
    {
        if (marker.Button is not { } button)
        {
            Debug.LogError($"{marker} has no button beside it");
            return;
        }

        var before = button.Interactable;
        button.Interactable = data.State;
        OnStop(() =>
        {
            if (button.Exists())
                button.Interactable = before;
        });
    }
}

/// <summary>Hides marked objects. It can't show hidden ones, since it doesn't find their markers.</summary>
public sealed class ActionSetGameObjectActiveStateData : ActionBaseData
{
    public List<TutorialGameObjectsSetting> GoSettings { get; set; } = [];
    public override bool IsNullOrEmpty => GoSettings.Count == 0;

    public override IActionBase CreateAction() => new ActionSetGameObjectActiveState(this);
}

[Content]
public sealed class TutorialGameObjectsSetting
{
    public string GoName { get; set; } = "";
    public bool State { get; set; }
    public bool FinishState { get; set; }
}

public sealed class ActionSetGameObjectActiveState(ActionSetGameObjectActiveStateData data) : ActionBase
{
    protected override void OnRun()
    {
        var markers = Scenes.FindAll<TutorialHelperGameObject>();
        foreach (var setting in data.GoSettings)
        {
            if (markers.Find(marker => marker.ObjectName == setting.GoName)?.Object is not { } marked)
                continue;

            marked.Active = setting.State;
            OnStop(() =>
            {
                if (marked.Exists())
                    marked.Active = setting.FinishState;
            });
        }
    }
}
