using Embermoor.Engine;
using R3;

namespace Embermoor.UI.Kit;

/// <summary>Lets the back key press the button beside it, while its window is the topmost one.</summary>
public sealed class ActiveWindowCloseButton : Component
{
    protected override void OnCreated() => Own(BackKey.For(this).Subscribe(Get<Button>()!, static (_, button) => button.Click()));
}
