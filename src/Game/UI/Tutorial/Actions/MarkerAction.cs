using Embermoor.Engine;
using Embermoor.UI.Tutorial.Markers;

namespace Embermoor.UI.Tutorial.Actions;

/// <summary>
/// Shows something on a marked widget. It keeps looking for its marker, since a step can start while the HUD is hidden or a list is
/// still being filled, and since lists use their tiles again for other items.
/// </summary>
public abstract class MarkerAction(double delay) : ActionBase
{
    private const double SearchSeconds = 0.25;

    private TutorialHelperIdentifier? _marker;
    private SceneObject? _shown;

    protected abstract bool IsTarget(TutorialHelperIdentifier marker);
    protected abstract SceneObject ShowOn(TutorialHelperIdentifier marker);

    protected sealed override void OnRun()
    {
        OnStop(Hide);
        OnStop(Clock.Real.After(delay, () =>
        {
            OnStop(Clock.Real.Every(SearchSeconds, Follow).Dispose);
            Follow();
        }).Dispose);
    }

    private void Follow()
    {
        if (_marker is { IsLive: true } && IsTarget(_marker))
            return;

        Hide();
        _marker = Scenes.FindAll<TutorialHelperIdentifier>().Find(IsTarget);
        if (_marker != null)
            _shown = ShowOn(_marker);
    }

    private void Hide()
    {
        if (_shown.Exists())
            _shown.Destroy();
        (_marker, _shown) = (null, null);
    }
}
