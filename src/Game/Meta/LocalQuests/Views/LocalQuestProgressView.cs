using Embermoor.Battle.UI.Hud;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>
/// Shows the progress of a sender's quest on the HUD for some seconds after each step, since the sender himself is far away. When the quest
/// is finished, it tells the hero to go back, until he has handed it in.
/// </summary>
public sealed class LocalQuestProgressView : Component
{
    private const double SecondsShown = 5;

    [Content(Required = true)] private AtlasSpritesResource _resource = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _counts = null!;

    private LocalQuestsManager? _manager;
    private IDisposable? _end;

    protected override void OnCreated()
    {
        _manager = GameCore.Instance.LocalQuestsManager;
        _manager.OnSendersQuestProgressAdded += ShowProgress;
        _manager.OnSendersQuestConditionsMet += ShowWayBack;
        GameCore.Instance.EventManager.SubscribeTo<CompleteLocalQuestEvent>(HideOn);
        GameCore.Instance.EventManager.SubscribeTo<StageLoadedEvent>(HideOn);
        Hide();
    }

    protected override void OnDestroyed()
    {
        _manager?.OnSendersQuestProgressAdded -= ShowProgress;
        _manager?.OnSendersQuestConditionsMet -= ShowWayBack;
    }

    private void ShowProgress(int hash, LocalQuestsData quest, IReadOnlyDictionary<string, int> progress)
    {
        Show(quest, LocalQuestUI.GetCounts(quest, progress).TrimEnd());
        _end = After(SecondsShown, Hide);
    }

    private void ShowWayBack(int hash)
    {
        if (_manager!.GetCurrentQuest(hash) is not { } quest)
            return;

        Show(quest, Translations.Get(LocalizationKeys.LocalQuests.BackTo(quest.Sender)));
        GetInParents<FadesOverEnemies>()?.LetRead();
    }

    private void Show(LocalQuestsData quest, string words)
    {
        if (_resource.TryGetSpriteById(quest.Icon, out var picture))
            _icon.Picture = picture;
        _counts.SetTranslatedText(words);
        Object.SetHidden(this, false);
        _end?.Dispose();
    }

    /// <summary>Hides the note when the quest is handed in, or when the hero travels to another chapter.</summary>
    private void HideOn<T>(T e) => Hide();

    private void Hide() => Object.SetHidden(this, true);
}
