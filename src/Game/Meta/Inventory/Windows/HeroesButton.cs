using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Heroes;
using Embermoor.Meta.Heroes.Skins;

namespace Embermoor.Meta.Inventory.Windows;

/// <summary>
/// The inventory's button to the heroes' page. It has a badge while a skin is new, and a hammer while a hero can be upgraded.
/// </summary>
public sealed class HeroesButton : Component
{
    [Content(Required = true)] private SceneObject _notification = null!;
    [Content(Required = true)] private SceneObject _upgradeMark = null!;

    private static HeroesManager Heroes => GameCore.Instance.HeroesManager;

    public void SetupNotification() =>
        (_notification.Active, _upgradeMark.Active) = (Heroes.GetHeroesId().Exists(SkinsLayoutButton.HasNewSkins), Heroes.CanUpgradeAnyHero());

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<HeroUpgradedEvent>(OnChanged);
        GameCore.Instance.EventManager.SubscribeTo<SkinDiscoveredEvent>(OnChanged);
    }

    protected override void OnEnabled() => SetupNotification();

    private void OnChanged<TEvent>(TEvent e) => SetupNotification();
}
