using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Heroes.Skins;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>Has a badge while a hero can be upgraded or a skin is new.</summary>
public sealed class HeroesButton : Component
{
    [Content(Required = true)] private SceneObject _notification = null!;

    public static bool HasNews => GameCore.Instance.HeroesManager.CanUpgradeAnyHero()
        || GameCore.Instance.HeroesManager.GetHeroesId().Exists(SkinsLayoutButton.HasNewSkins);

    public void SetupNotification() => _notification.Active = HasNews;

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<HeroUpgradedEvent>(OnChanged);
        GameCore.Instance.EventManager.SubscribeTo<SkinDiscoveredEvent>(OnChanged);
    }

    protected override void OnEnabled() => SetupNotification();

    private void OnChanged<TEvent>(TEvent e) => SetupNotification();
}
