using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Ending;
using Embermoor.Resources.Tables;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>The panel over a sender: what he wants, how far the hero is, or when he has something new.</summary>
public sealed class LocalQuestUI : Component
{
    [Content(Required = true)] private AtlasSpritesResource _resource = null!;

    /// <summary>
    /// The ids of the icons that mark the sender: while the quest can be handed in (active), is under way (passive) or can be taken
    /// (awaiting).
    /// </summary>
    [Content] private string _activeQuest = "", _passiveQuest = "", _awaitingQuest = "";
    [Content(Required = true)] private Image _questImage = null!;

    /// <summary>Holds the task's image, counts and description.</summary>
    [Content(Required = true)] private SceneObject _task = null!;
    [Content(Required = true)] private Image _taskImage = null!;
    [Content(Required = true)] private Label _taskText = null!;
    [Content(Required = true)] private LocalizationText _questDescription = null!;
    [Content(Required = true)] private SceneObject _countdown = null!;
    [Content(Required = true)] private LocalizationText _timeUntilNextQuest = null!;

    private IDisposable? _timer;

    private static LocalQuestsManager Quests => GameCore.Instance.LocalQuestsManager;

    public void ShowActiveQuest() => UpdateQuestImage(_activeQuest);
    public void ShowPassiveQuest() => UpdateQuestImage(_passiveQuest);
    public void ShowAwaitingQuest() => UpdateQuestImage(_awaitingQuest);
    public void HideQuestActivityVisual() => _questImage.Object.Active = false;

    /// <summary>Whether a sender with a task or a mark stands at a point of the screen, or within a margin of it.</summary>
    public bool IsSenderAt(Vector2 point, float margin)
    {
        var sign = _task.ActiveInScene ? _task : _questImage.Object;
        if (!sign.ActiveInScene || Camera.Main is not { } camera)
            return false;

        var panel = (Rectangle)sign.Transform;
        var lowerLeft = camera.ToScreen(panel.ToWorld(new Vector3(panel.LowerLeft, 0)));
        var upperRight = camera.ToScreen(panel.ToWorld(new Vector3(panel.LowerLeft + panel.ShownSize, 0)));
        lowerLeft = Vector2.Min(lowerLeft, camera.ToScreen(Transform.Position));
        return point == Vector2.Min(Vector2.Max(point, lowerLeft - new Vector2(margin)), upperRight + new Vector2(margin));
    }

    public void UpdateQuestImage(string id)
    {
        StopCountdown();
        if (_resource.TryGetSpriteById(id, out var picture))
            (_questImage.Picture, _questImage.Object.Active) = (picture, true);
    }

    public void ShowInfo(LocalQuestsData? quest, IReadOnlyDictionary<string, int>? progress)
    {
        if (quest == null)
        {
            HideInfo();
            return;
        }

        _task.Active = true;
        if (_resource.TryGetSpriteById(quest.Icon, out var picture))
            _taskImage.Picture = picture;
        _taskText.Text = GetCounts(quest, progress);
        _questDescription.ChangeLocalizationKey(quest.Description);
    }

    public void HideInfo() => (_task.Active, _taskText.Text) = (false, "");

    /// <summary>
    /// Shows the level that the sender's next quest needs, if the hero is still below it. Otherwise shows a countdown to that quest.
    /// </summary>
    public void StartTickTimerUntilNextQuest(int hash)
    {
        StopCountdown();
        var (left, level) = (Quests.GetTimeUntilStartQuest(hash), Quests.GetNextQuestLevel(hash));
        if (level > GameCore.Instance.BattleManager.Progression.Level)
            ShowPrompt(LocalizationKeys.LocalQuests.FromLevel, level);
        else if (left > TimeSpan.Zero)
            ShowPrompt(LocalizationKeys.LocalQuests.Countdown, left.ToString(@"hh\:mm\:ss"));
        else
            return;

        _timer = After(1, () => StartTickTimerUntilNextQuest(hash));
    }

    /// <summary>Says that there is nothing left to do, or thanks the hero once he has won the game.</summary>
    public void ShowNoneLeft()
    {
        StopCountdown();
        ShowPrompt(EndingWindowOpener.IsTold ? LocalizationKeys.LocalQuests.Thanks : LocalizationKeys.LocalQuests.NoneLeft);
    }

    /// <summary>The counts of a quest as a text, such as "3/5 0/2 " for two kinds of targets.</summary>
    private static string GetCounts(LocalQuestsData quest, IReadOnlyDictionary<string, int>? progress) => string.Concat(
        quest.Subject.Where(needed => needed.Value > 0)
            .Select(needed => $"{Math.Min(progress?.GetValueOrDefault(needed.Key) ?? 0, needed.Value)}/{needed.Value} "));

    private void ShowPrompt(string key, params object?[] arguments)
    {
        _countdown.Active = true;
        _timeUntilNextQuest.ChangeLocalizationKey(key);
        _timeUntilNextQuest.SetLocalizationArgs(arguments);
    }

    private void StopCountdown()
    {
        _timer?.Dispose();
        (_timer, _countdown.Active) = (null, false);
    }
}
