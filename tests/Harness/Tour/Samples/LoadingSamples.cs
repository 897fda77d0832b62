using Embermoor.Core.Loading;
using Embermoor.Core.Texts;

namespace Harness.Tour.Samples;

internal sealed class LoadingScreenSample : WindowSample<LoadingScreenController>
{
    public override async Task Open(GameDriver driver)
    {
        driver.Game.EventManager.PushEvent(new SceneShowLoaderEvent(null, LoadingScreenType.Progress, IsUseImitateLoading: false));
        await driver.WaitFor<LoadingScreenController>();
        driver.Game.EventManager.PushEvent(new SceneUpdateLoadingProgressEvent(40, LocalizationKeys.Loading.Initializing));
    }

    public override Task Close(GameDriver driver) => driver.Push(new SceneHideLoaderEvent(null));
}
