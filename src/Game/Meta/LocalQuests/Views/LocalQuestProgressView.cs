using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>
/// Shows the progress of a sender's quest on the HUD for some seconds after each step, since the sender himself is far away.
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
        _manager.OnSendersQuestProgressAdded += Show;
        Hide();
    }

    protected override void OnDestroyed() => _manager?.OnSendersQuestProgressAdded -= Show;

    private void Show(int hash, LocalQuestsData quest, IReadOnlyDictionary<string, int> progress)
    {
        if (_resource.TryGetSpriteById(quest.Icon, out var picture))
            _icon.Picture = picture;
        _counts.Text = LocalQuestUI.GetCounts(quest, progress).TrimEnd();
        Object.SetHidden(this, false);
        _end?.Dispose();
        _end = After(SecondsShown, Hide);
    }

    private void Hide() => Object.SetHidden(this, true);
}
