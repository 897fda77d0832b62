using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using R3;

namespace Embermoor.UI.Kit;

/// <summary>
/// Lets the back key press the button on the same object. Not needed inside a window frame, which handles that key itself.
/// </summary>
public sealed class ActiveWindowCloseButton : Component
{
    public Button Component => Get<Button>()!;

    internal BackLayer? Layer => GetInParents<BackLayer>();

    protected override void OnCreated() =>
        Own(ConstDefaults.Controls.ClickBackButton(this).Subscribe(_ => ActiveWindowCloseButtonsManager.Instance.OnBackKey()));

    protected override void OnEnabled() => ActiveWindowCloseButtonsManager.Instance.SetListener(this);

    protected override void OnDisabled()
    {
        if (!Application.IsQuitting)
            ActiveWindowCloseButtonsManager.Instance.UnsetListener(this);
    }
}

/// <summary>Decides which close button the back key presses: in the topmost layer, the one that was shown last.</summary>
public sealed class ActiveWindowCloseButtonsManager : ImmortalSingleton<ActiveWindowCloseButtonsManager>
{
    private readonly List<(ActiveWindowCloseButton Button, BackLayer? Layer)> _stack = [];
    private long _pressedInFrame = -1;

    public void SetListener(ActiveWindowCloseButton button) => _stack.Add((button, button.Layer));

    /// <summary>Removes a button, and all buttons of the same layer that were shown after it.</summary>
    public void UnsetListener(ActiveWindowCloseButton button)
    {
        var index = _stack.FindIndex(entry => entry.Button == button);
        for (var i = _stack.Count - 1; index >= 0 && i >= index; i--)
        {
            if (_stack[i].Layer == _stack[index].Layer)
                _stack.RemoveAt(i);
        }
    }

    /// <summary>Presses the topmost button. Called by every button of the layer, but reacts only once per frame.</summary>
    internal void OnBackKey()
    {
        if (_pressedInFrame == Frame.Count)
            return;

        _pressedInFrame = Frame.Count;
        if (_stack.FindLast(entry => BackKey.Reaches(entry.Button)).Button?.Component is { IsUsable: true } top)
            top.Press();
    }
}
