namespace Embermoor.UI.Windows;

/// <summary>Opens a window as soon as no other one is open.</summary>
/// <param name="IsUnasked">No click or key has asked for it, so it takes no input until the player has seen it.</param>
public readonly record struct BattleShowWindowEvent(IWindowData WindowData, bool IsUnasked = false) : IEvent;

public readonly record struct HideActiveBattleWindowEvent : IEvent;
public readonly record struct BattleHiddenActiveWindowEvent(Type WindowDataType) : IEvent;
