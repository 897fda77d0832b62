using Embermoor.Engine;

namespace Embermoor.Meta.Economy.Hud;

/// <summary>Shows and hides the panel with the less common currencies on the HUD.</summary>
public sealed class AdditionalResourcesButton : Component
{
    [Content(Required = true)] private Button _buttonOpen = null!;
    [Content(Required = true)] private AdditionalResourcesPanel _resourcesPanel = null!;
    [Content(Required = true)] private SceneObject _arrowUp = null!;
    [Content(Required = true)] private SceneObject _arrowDown = null!;

    protected override void OnCreated()
    {
        _buttonOpen.OnClick += () => SetOpen(!_resourcesPanel.Object.Active);
        SetOpen(false);
    }

    private void SetOpen(bool isOpen) => (_resourcesPanel.Object.Active, _arrowUp.Active, _arrowDown.Active) = (isOpen, isOpen, !isOpen);
}
