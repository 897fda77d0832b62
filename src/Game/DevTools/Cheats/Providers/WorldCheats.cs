/*
 * These rows travel to chapters, unlock them, complete the stage and shift the clock. Loading is
 * the only one that takes time: it asks the window to hide, then travels with input blocked.
 */
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;
using Embermoor.UI.Kit;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugLoadChapterProvider() : CheatProvider(CheatPage.World, "Load chapter", "Switches the tutorial off")
{
    public override void Build(CheatRow row)
    {
        var chapter = row.AddDropdown(Game.ChaptersManager.GetChapterIds());
        row.AddButton("Load", () =>
        {
            row.GetInParents<CheatWindow>()!.HideRequest();
            // Not awaited, since a button's action can't wait for the journey.
            LoadAsync(chapter()).Forget();
        });
    }

    private static async Task LoadAsync(string chapterId)
    {
        // Input stays blocked until the journey ends, and is released even if it throws.
        using (new InputBlock())
            await ChapterTravel.GoAsync(chapterId, Depart);
    }

    /// <summary>
    /// Passed to the journey as a callback. The tutorial is disabled and reset before the event
    /// announces the loading.
    /// </summary>
    private static bool Depart()
    {
        Game.TutorialManager.IsEnable = false;
        Game.TutorialManager.ResetCurrentState();
        Game.EventManager.PushEvent<StartLoadingChapterEvent>();
        return true;
    }
}

public sealed class DebugUnlockChapterProvider() : CheatProvider(CheatPage.World, "Unlock chapter", "As if it had been reached")
{
    public override void Build(CheatRow row)
    {
        var ids = Game.ChaptersManager.GetChapterIds();
        var chapter = row.AddDropdown(ids);
        row.AddButton("Unlock", () => Unlock(chapter()));
        row.AddButton("Unlock all", () => ids.ForEach(Unlock));
    }

    /// <summary>
    /// The chapter is unlocked with no completions to its name.
    /// </summary>
    private static void Unlock(string id) => Game.ChaptersManager.Unlock(id, completedCount: 0);
}

public sealed class DebugCompleteStageProvider() : CheatProvider(CheatPage.World, "Stage", "For what waits for its end")
{
    public override void Build(CheatRow row) => row.AddButton("Complete", () => Game.BattleManager.CompleteStage());
}

public sealed class DebugTimeTravelProvider() : CheatProvider(CheatPage.World, "Time", "In hours; kept over a restart")
{
    public override void Build(CheatRow row)
    {
        var hours = row.AddInput("24");
        // Replaces what isn't a whole number from 0 to int.MaxValue by "0": "abc", "-5" and
        // "99999999999" all become "0".
        hours.OnEndEdit += text => hours.Text = int.TryParse(text, out var number) && number >= 0 ? text : "0";
        // Each journey adds to the last, so 24 pressed twice gives 48 hours; Reset takes the whole
        // shift back.
        row.AddButton<int>("Travel", hours, TimeToolCheat.CheatsAppendTime);
        row.AddButton("Reset", TimeToolCheat.CheatsResetTime);
    }
}
