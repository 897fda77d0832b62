using Embermoor.Engine;

namespace Embermoor.UI.Unlocks;

/// <summary>Says which feature a button stands for.</summary>
public class ButtonOpenerWindow : Component, IPointerClick
{
    public event Action? OnButtonClicked;

    public BattleWindowType BattleWindowType { get; set; }

    public virtual void OnPointerClick(PointerEvent pointer) => OnButtonClicked?.Invoke();
}
