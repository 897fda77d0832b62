using Embermoor.UI.Unlocks;

namespace Harness.Tour.Samples;

/// <summary>With the feature whose name is the longest.</summary>
internal sealed class NewFeatureSample : WindowSample<NewFeatureView>
{
    private NewFeatureView? _view;

    public override async Task Open(GameDriver driver)
    {
        _view = Content.Load<NewFeatureView>("NewFeature")!.Spawn(Scenes.Find<SpawnButtonByLevel>()!.Object);
        var features = Content.Load<LevelsToUnlockIcons>("LevelsToUnlockIcons")!.Elements;
        _view.Show(features.MaxBy(feature => driver.Game.Localization.GetTranslation(feature.TitleKey).Length)!, _view.Object.Destroy);
        await Frame.Next();
    }

    public override Task Close(GameDriver driver) => driver.Press(Key.Enter);
}
