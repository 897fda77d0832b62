using Embermoor.Core.Texts;
using Embermoor.UI.Kit.Overlays;

namespace Harness.Tour.Samples;

internal sealed class TextPopupSample : WindowSample<TextPopup>
{
    public override Task Open(GameDriver driver) =>
        driver.Push(new TextPopupEvent(LocalizationKeys.Saves.FailedTitle, LocalizationKeys.Saves.FailedText, Folders.Data));
}

internal sealed class ProcessingLoaderSample : WindowSample<ProcessingLoaderController>
{
    public override Task Open(GameDriver driver) =>
        driver.Push(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));

    public override Task Close(GameDriver driver) => driver.Push(new HideProcessingLoaderEvent());
}
