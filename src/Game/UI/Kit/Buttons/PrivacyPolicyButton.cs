using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Opens the publisher's privacy policy in the browser.</summary>
public sealed class PrivacyPolicyButton : Component
{
    [Content(Required = true)] private string _url = "";

    public void Click()
    {
        GameCore.Instance.EventManager.PushEvent(new UrlRedirectedEvent(_url));
        Device.OpenAddress(_url);
    }

    protected override void OnCreated() => Get<Button>()!.OnClick += Click;
}
