using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>Takes the hero to another chapter, behind the loading screen.</summary>
public static class ChapterTravel
{
    /// <summary>Takes the hero to a chapter. If it can't be downloaded, the player is told so and the hero stays where he is.</summary>
    /// <param name="payFare">Called once the chapter is on this device. If it returns false, the hero stays.</param>
    public static async Task GoAsync(string chapterId, Func<bool>? payFare = null)
    {
        var core = GameCore.Instance;
        using var hold = Time.Hold("The hero travels");
        var screenIsUp = new TaskCompletionSource();
        core.EventManager.PushEvent(new SceneShowLoaderEvent(screenIsUp.SetResult, LoadingScreenType.Base, IsUseImitateLoading: false));
        await screenIsUp.Task;
        try
        {
            if (!await core.SceneManager.TryFetchChapterAsync(chapterId))
            {
                core.EventManager.PushEvent(
                    new TextPopupEvent(LocalizationKeys.Chapters.FetchFailedTitle, LocalizationKeys.Chapters.FetchFailed));
            }
            else if (payFare?.Invoke() != false)
            {
                await SwitchAsync(core, chapterId);
            }
        }
        finally
        {
            core.EventManager.PushEvent(new SceneHideLoaderEvent(null));
        }
    }

    private static Task SwitchAsync(GameCore core, string chapterId)
    {
        core.BattleManager.StartStageReloading();
        core.ChaptersManager.SelectChapter(chapterId);
        Tweens.StopAll();
        return core.SceneManager.LoadAllScenesAsync(0);
    }
}
