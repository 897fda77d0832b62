using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>Shows the time until a dungeon can be entered again.</summary>
public sealed class DungeonRespawnTimer : Component
{
    [Content(Required = true)] private Label _timerText = null!;

    /// <summary>The background of the text, hidden together with it.</summary>
    [Content] private SceneObject? _frame = null;

    /// <param name="timeLeft">Milliseconds.</param>
    public void SetTimerValue(long timeLeft) => Show(TimeSpan.FromMilliseconds(timeLeft).ToString(@"hh\:mm\:ss"));
    public void ResetTimerValue() => Show("");

    private void Show(string text)
    {
        _timerText.Text = text;
        _frame?.Active = text.Length > 0;
    }
}
