using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Tells the player that a chapter isn't downloaded yet and has to be entered through its portal first.</summary>
public sealed class MapChapterBundleNotLoadedWindow : FramedPopUp
{
    [Content(Required = true)] private Label _titleText = null!;

    private int _chapterNumber;

    public void Show(int chapterNumber)
    {
        _chapterNumber = chapterNumber;
        ShowRequest();
    }

    protected override void Refresh() => _titleText.Text = Translate(LocalizationKeys.Map.NotLoaded, _chapterNumber);
}
