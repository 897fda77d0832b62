using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Sends the player to the portal of a chapter that was never fetched.</summary>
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
