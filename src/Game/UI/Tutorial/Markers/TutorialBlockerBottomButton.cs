using Embermoor.Engine;
using Embermoor.UI.Tutorial.Steps;

namespace Embermoor.UI.Tutorial.Markers;

/// <summary>Base class for everything that is locked until a tutorial step starts. Does nothing if there is no tutorial.</summary>
public abstract class TutorialBlockerBase : Component
{
    [Content(Required = true)] private string _stepToUnlock = "";

    private TutorialManager? _tutorial;

    private bool IsReached => _tutorial!.CurrentStep?.StepName == _stepToUnlock || _tutorial.CompletedSteps.Contains(_stepToUnlock);

    protected abstract void OnLocked();
    protected abstract void OnUnlocked();

    protected override void OnCreated()
    {
        _tutorial = RunningTutorial.Manager;
        if (_tutorial == null || IsReached)
            return;

        _tutorial.Started += UpdateBlockState;
        _tutorial.Completed += UpdateBlockState;
        OnLocked();
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void UpdateBlockState(TutorialStep step)
    {
        if (!IsReached)
            return;

        Unsubscribe();
        OnUnlocked();
    }

    private void Unsubscribe()
    {
        _tutorial?.Started -= UpdateBlockState;
        _tutorial?.Completed -= UpdateBlockState;
    }
}

/// <summary>Disables the button on the same object, and replaces its icon by a lock.</summary>
public sealed class TutorialBlockerBottomButton : TutorialBlockerBase
{
    [Content(Required = true)] private Image _iconImage = null!;
    [Content(Required = true)] private VectorImage _lockedSprite = null!;

    private VectorImage? _unlockedSprite;

    protected override void OnLocked()
    {
        (_unlockedSprite, _iconImage.Picture) = (_iconImage.Picture, _lockedSprite);
        Get<Control>()!.Interactable = false;
    }

    protected override void OnUnlocked()
    {
        _iconImage.Picture = _unlockedSprite;
        Get<Control>()!.Interactable = true;
    }
}
