using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Opens a page of the game in the browser. The definitions have its address, as a <see cref="Core.Balance.UrlData"/>.</summary>
public sealed class RedirectButton : Component
{
    [Content(Required = true)] private string _urlKey = "";

    private string _url = "";

    public void OnClick()
    {
        GameCore.Instance.EventManager.PushEvent(new UrlRedirectedEvent(_url));
        if (_url.Length > 0)
            Device.OpenAddress(_url);
    }

    protected override void OnCreated()
    {
        _url = GameCore.Instance.DefsManager.CommonData.UrlData.FirstOrDefault(url => url.Key == _urlKey)?.Value ?? "";
        Get<Button>()!.OnClick += OnClick;
    }
}
