using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats;

/// <summary>
/// The cheat menu, with each <see cref="CheatProvider"/> on its page. It covers the fight, so the game is paused while the menu is open.
/// </summary>
public sealed class CheatDebugMenu : CheatWindow, IPointerClick
{
    /// <summary>The pages of the menu, in the order of <see cref="CheatPage"/>.</summary>
    [Content] private List<ScrollView> _pages = [];

    /// <summary>The parts of the menu. A click outside of them closes the menu.</summary>
    [Content] private List<Rectangle> _inside = [];

    private PauseHold? _pause;

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (!_inside.Exists(part => part.Contains(pointer.Position)))
            WindowFrame.PressBack();
    }

    protected override void Build()
    {
        foreach (var provider in CheatProvider.CreateAll())
            provider.Build(AddRow(_pages[(int)provider.Page].Content!.Object, provider.Title, provider.Note));
    }

    protected override void OnEnabled() => _pause = GameCore.Instance.PauseManager.Hold();
    protected override void OnDisabled() => _pause?.Dispose();
}
