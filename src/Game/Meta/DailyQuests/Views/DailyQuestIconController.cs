using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.DailyQuests.Views;

/// <summary>Keeps an object hidden until a button has been clicked for the first time in the player's game.</summary>
public sealed class DailyQuestIconController : Component
{
    [Content(Required = true)] private Button _buttonToClick = null!;
    [Content(Required = true)] private SceneObject _gameObjectToEnable = null!;

    protected override void OnStarted()
    {
        _gameObjectToEnable.SetHidden(this, !GameCore.Instance.ShopManager.IsDailyQuestOnceAvailable);
        _buttonToClick.OnClick += Reveal;
    }

    private void Reveal()
    {
        GameCore.Instance.ShopManager.IsDailyQuestOnceAvailable = true;
        _gameObjectToEnable.SetHidden(this, false);
    }
}
