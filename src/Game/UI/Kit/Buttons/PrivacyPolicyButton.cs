using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Opens the publisher's privacy policy in the browser or, while no address is set, the page that ships with the game.</summary>
public sealed class PrivacyPolicyButton : Component
{
    [Content(Required = true)] private PopUpWindow _page = null!;

    public string Url { get; set; } = "";

    public void Click()
    {
        GameCore.Instance.EventManager.PushEvent(new UrlRedirectedEvent(Url));
        if (Url.Length > 0)
            Device.OpenAddress(Url);
        else
            _page.ShowRequest();
    }

    protected override void OnCreated() => Get<Button>()!.OnClick += Click;
}
