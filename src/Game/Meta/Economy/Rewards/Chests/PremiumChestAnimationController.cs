using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.Meta.Economy.Rewards.Chests;

/// <summary>Plays the effects and the sound of a premium chest's 3D model, when the events of its opening clip ask for them.</summary>
public sealed class PremiumChestAnimationController : Component, IClipEvents
{
    [Content] private List<string> _chestIds = [];
    [Content] private UISounds _sound = UISounds.OpenChest;
    [Content] private PremiumChestFXController? _fxController = null;

    /// <summary>The ids of the chests that are shown with this 3D model.</summary>
    public IReadOnlyList<string> ChestIds => _chestIds;

    public void OnClipEvent(string name, string text)
    {
        switch (name)
        {
            case "OnAnimationStarted":
                _fxController?.OnOpeningStarted();
                AudioController.Instance.PlaySound(_sound);
                break;
            case "OnOpening":
                _fxController?.OnOpeningCompleted();
                break;
            case "OnOpened":
                GameCore.Instance.EventManager.PushEvent(new PremiumChestOpeningCompleteEvent());
                break;
        }
    }

    protected override void OnDisabled() => _fxController?.OnClosed();
}

public sealed class PremiumChestFXController : Component
{
    [Content] private SceneObject? _openingEffect = null;
    [Content] private SceneObject? _idleEffect = null;

    public void OnOpeningStarted() => _openingEffect?.Active = true;

    public void OnOpeningCompleted()
    {
        _openingEffect?.Active = false;
        _idleEffect?.Active = true;
    }

    public void OnClosed()
    {
        _idleEffect?.Active = false;
        _openingEffect?.Active = false;
    }
}
