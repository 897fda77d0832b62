using Embermoor.Battle.Logic.Chapters;

namespace Game.Tests.Battle;

public class ChaptersTests
{
    [Fact]
    public void Chapters_stand_in_a_row_and_open_when_they_are_reached()
    {
        using var core = new HeadlessCore();
        var chapters = core.Get<ChaptersManager>();
        Assert.Equal(("chapter_1", "chapter_2"), (chapters.GetPreviousChapter(), chapters.GetNextChapter()));
        Assert.Equal((false, true), (chapters.IsChapterLocked("chapter_1"), chapters.IsChapterLocked("chapter_2")));

        chapters.ChapterPassedToStage("chapter_2", 3);
        chapters.ChapterPassedToStage("chapter_2", 1);
        chapters.SelectChapter("chapter_6");
        core.SaveAndReopen();

        chapters = core.Get<ChaptersManager>();
        Assert.Equal(("chapter_5", "chapter_6"), (chapters.GetPreviousChapter(), chapters.GetNextChapter()));
        Assert.Equal((false, 3), (chapters.IsChapterLocked("chapter_2"), chapters.GetChapterCompletedStages("chapter_2")));
        Assert.Equal(["chapter_1", "chapter_2"], chapters.GetAllChaptersProgression().Select(chapter => chapter.ChapterId));
    }
}
