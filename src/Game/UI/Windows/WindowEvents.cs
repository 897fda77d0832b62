namespace Embermoor.UI.Windows;

/// <summary>Opens a window as soon as no other one is open.</summary>
public readonly record struct BattleShowWindowEvent(IWindowData WindowData) : IEvent;

public readonly record struct HideActiveBattleWindowEvent : IEvent;
public readonly record struct BattleHiddenActiveWindowEvent(Type WindowDataType) : IEvent;
