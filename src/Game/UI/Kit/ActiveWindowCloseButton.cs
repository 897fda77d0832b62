using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using R3;

namespace Embermoor.UI.Kit;

/// <summary>Lets the back key press the button beside it. Frames do that by themselves; this is for what has none.</summary>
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

/// <summary>Of the close buttons in the topmost layer, the back key presses only the one that was shown last.</summary>
public sealed class ActiveWindowCloseButtonsManager : ImmortalSingleton<ActiveWindowCloseButtonsManager>
{
    private readonly List<(ActiveWindowCloseButton Button, BackLayer? Layer)> _stack = [];
    private long _pressedInFrame = -1;

    public void SetListener(ActiveWindowCloseButton button) => _stack.Add((button, button.Layer));

    /// <summary>Those above it in its layer go too.</summary>
    public void UnsetListener(ActiveWindowCloseButton button)
    {
        var index = _stack.FindIndex(entry => entry.Button == button);
        for (var i = _stack.Count - 1; index >= 0 && i >= index; i--)
        {
            if (_stack[i].Layer == _stack[index].Layer)
                _stack.RemoveAt(i);
        }
    }

    /// <summary>Every button of the layer passes the press on.</summary>
    internal void OnBackKey()
    {
        if (_pressedInFrame == Frame.Count)
            return;

        _pressedInFrame = Frame.Count;
        if (_stack.FindLast(entry => BackKey.Reaches(entry.Button)).Button?.Component is { IsUsable: true } top)
            top.Press();
    }
}
