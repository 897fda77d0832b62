/*
 * Lets callers switch a panel through IsActive or through Show and Hide directly. The setter only
 * forwards to those two, and the getter asks the subclass. ActiveUI uses the object's own active
 * flag, while the scaling variant keeps its state in a field.
 */
using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>A panel that tabs and buttons show and hide.</summary>
public abstract class BaseActiveUI : Component
{
    [Content(ByCodeOnly = true)]
    public bool IsActive
    {
        get => GetActive();
        set
        {
            if (value)
                Show();
            else
                Hide();
        }
    }

    public abstract void Show();
    public abstract void Hide();
    protected abstract bool GetActive();
}

public class ActiveUI : BaseActiveUI
{
    public override void Show() => Object.Active = true;
    public override void Hide() => Object.Active = false;
    protected override bool GetActive() => Object.Active;
}

public sealed class TabView : ActiveUI;

/// <summary>Shows and hides a panel by changing its scale. The object stays active.</summary>
public sealed class ScaleAnimationActiveUI : BaseActiveUI
{
    [Content] private TweenScale _showParameters = new();
    [Content] private TweenScale _hideParameters = new() { Scale = 0 };

    /// <summary>
    /// False until the first Show, whatever scale the object starts with.
    /// </summary>
    private bool _isActive;
    private Tween? _tween;

    public override void Show() => Play(true, _showParameters);
    public override void Hide() => Play(false, _hideParameters);
    protected override bool GetActive() => _isActive;

    private void Play(bool isActive, TweenScale parameters)
    {
        // Set before the tween runs, so IsActive reports the requested state while the panel is
        // still growing or shrinking.
        _isActive = isActive;
        _tween?.Stop();
        _tween = parameters.Play(Transform);
    }
}
