namespace Embermoor.UI.Tutorial;

// What the markers report about the interface, for the conditions of the tutorial's steps.
public sealed partial class TutorialManager
{
    private readonly List<string> _windows = [], _activeGameObjects = [];

    public string ActiveWindow => _windows.Count > 0 ? _windows[^1] : "";
    public IReadOnlyList<string> ActiveGameObjects => _activeGameObjects;
    public string SelectedObject { get; private set; } = "";

    /// <summary>The name of the object that was just clicked. Only set while the steps are checked after that click.</summary>
    public string ClickedObject { get; private set; } = "";

    /// <summary>True while a chapter is loaded and the hero is not at home.</summary>
    public bool CanUseHubTeleport { get; private set; }

    /// <summary>
    /// The stage that was completed last, for <see cref="Conditions.ConditionBattleStageFinishData"/>. Nothing in the game sets it, so it
    /// stays -1.
    /// </summary>
    public int StageCompleted { get; set; } = -1;

    public void ResetCurrentState()
    {
        _windows.Clear();
        StageCompleted = -1;
        BreakCurrentState();
    }

    public void SetCanUseHubTeleport(bool canUse)
    {
        CanUseHubTeleport = canUse;
        UpdateStep();
    }

    public void SetOpenWindow(string name)
    {
        if (name != ActiveWindow)
            _windows.Add(name);

        UpdateStep();
    }

    public void SetCloseWindow(string name)
    {
        _windows.Remove(name);
        UpdateStep();
    }

    public void SetClickedObject(string name)
    {
        ClickedObject = name;
        UpdateStep();
    }

    public void SetSelectedObject(string name)
    {
        SelectedObject = name;
        UpdateStep();
    }

    public void AddActiveGameObject(string name)
    {
        if (!_activeGameObjects.Contains(name))
            _activeGameObjects.Add(name);

        UpdateStep();
    }

    public void RemoveActiveGameObject(string name)
    {
        _activeGameObjects.Remove(name);
        UpdateStep();
    }

    public bool IsNpcVisited(string name) => _state.VisitedNpc.Contains(name);
    public bool IsNPCArrowShown(string name) => _state.ShownNPCArrows.Contains(name);

    public void VisitNpc(string name)
    {
        if (_state.VisitedNpc.Add(name))
            Save();
    }

    public void PushUsedNPCArrow(string name)
    {
        if (_state.ShownNPCArrows.Add(name))
            Save();
    }
}
