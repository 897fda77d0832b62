/*
 * Events pushed by link buttons and setting toggles; Url may be empty.
 */
namespace Embermoor.UI.Kit.Buttons;

public readonly record struct UrlRedirectedEvent(string Url) : IEvent;
public readonly record struct AudioSettingsChangedEvent(bool Value) : IEvent;
