namespace Embermoor.UI.Tutorial;

// What the markers report about the interface, for the conditions of the tutorial's steps.
public sealed partial class TutorialManager
{
    private readonly List<string> _windows = [], _activeGameObjects = [];

    /// <summary>Raised while the facts are looked at, which is the only time when <see cref="ClickedObject"/> is set.</summary>
    public event Action? Evaluating;

    public bool IsEnable { get; set; } = config.EnableTutorial;
    public string ActiveWindow => _windows.Count > 0 ? _windows[^1] : "";
    public IReadOnlyList<string> ActiveGameObjects => _activeGameObjects;
    public string ClickedObject { get; private set; } = "";
    public string SelectedObject { get; private set; } = "";

    public void UpdateStep()
    {
        if (!IsEnable)
            return;

        Evaluating?.Invoke();
        ClickedObject = "";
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
}
