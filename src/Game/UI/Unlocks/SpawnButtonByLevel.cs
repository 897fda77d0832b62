using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;
using Embermoor.UI.Windows;

namespace Embermoor.UI.Unlocks;

/// <summary>A HUD button that leads to several features, and can open each of them directly.</summary>
public interface IFeatureOpener
{
    void Open(BattleWindowType feature);
}

/// <summary>
/// Announces each newly unlocked feature once, with a button that later flies to its place in the menu. A click on that button opens the
/// feature. A feature that the player has already opened, or that has been unlocked for some levels, isn't announced.
/// </summary>
public sealed class SpawnButtonByLevel : Component
{
    private const double PopSeconds = 0.26;

    /// <summary>The number of levels during which a feature is announced, beginning with the level that unlocks it.</summary>
    private const int LevelsOfNews = 4;

    private static readonly int SaveKeyBase = HashHelper.ComputeClassicHash("SpawnButtonByLevel");

    [Content(Required = true)] private LevelsToUnlockIcons _levelsToUnlockIcons = null!;
    [Content(Required = true)] private NewFeatureView _template = null!;
    [Content] private float _moveDuration = 0.3f;

    private readonly Dictionary<BattleWindowType, Transform> _targets = [];
    private NewFeatureView? _view;
    private BattleWindowType _announced;

    private static Ease CommonEase => Ease.SineInOut;

    public static int GetHashCodeForSaving(BattleWindowType type) => unchecked(SaveKeyBase + (int)type);

    public static bool HasWindowShowed(BattleWindowType type) => GameCore.Instance.QuickSaveManager.HasSave(GetHashCodeForSaving(type));

    /// <summary>Sets the button of a feature in the menu. Features without one are never announced.</summary>
    public void SetTarget(BattleWindowType type, Transform button) => _targets[type] = button;

    public void TryShowButton()
    {
        if (_view != null || _levelsToUnlockIcons.Elements.Find(IsDue) is not { } feature)
            return;

        (_view, _announced) = (_template.Spawn(Object), feature.Type);
        _view.Show(feature, () => Open(feature.Type));
        _view.Seen += () => Dismiss(feature.Type);
        _view.Transform.LocalScale = Vector3.Zero;
        _view.Transform.ScaleTo(1, PopSeconds).Ease(CommonEase);
    }

    protected override void OnStarted()
    {
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        GameCore.Instance.EventManager.SubscribeTo<BattleShowWindowEvent>(OnWindowRequested);
        TryShowButton();
    }

    private void OnLevelChanged(LevelChangedEvent e) => TryShowButton();

    /// <summary>Ends the announcement of a feature when the player opens one of its windows.</summary>
    private void OnWindowRequested(BattleShowWindowEvent e)
    {
        foreach (var feature in _levelsToUnlockIcons.Elements)
        {
            if (feature.Windows.Contains(e.WindowData.WindowName) && _levelsToUnlockIcons.IsUnlocked(feature.Type))
                Dismiss(feature.Type);
        }
    }

    private bool IsDue(UnlockIcon feature)
    {
        var levelsSince = GameCore.Instance.BattleManager.Progression.Level - _levelsToUnlockIcons.GetLevel(feature.Type);
        return levelsSince is >= 0 and < LevelsOfNews && _targets.ContainsKey(feature.Type) && !HasWindowShowed(feature.Type);
    }

    private void Open(BattleWindowType type)
    {
        var button = _targets[type].Object;
        if (button.Get<IFeatureOpener>() is { } opener)
            opener.Open(type);
        else
            button.Get<Control>()!.Press();

        Dismiss(type);
    }

    private void Dismiss(BattleWindowType type)
    {
        if (HasWindowShowed(type))
            return;

        GameCore.Instance.QuickSaveManager.Add(GetHashCodeForSaving(type), 0);
        GameCore.Instance.StateProvider.Save(async: true);
        if (_view == null || type != _announced)
            return;

        _view.BeginToLeave();
        Fly(_view.Transform, _targets[type]).OnEnd(() =>
        {
            _view.Object.Destroy();
            _view = null;
            TryShowButton();
        });
    }

    /// <summary>Moves and shrinks the button into its target, which then wiggles.</summary>
    private Tween Fly(Transform button, Transform target) => new Sequence(this)
        .Insert(0.51, button.ScaleTo(0, _moveDuration + 0.29).Ease(CommonEase))
        .Insert(0.51, button.MoveTo(target.Position, _moveDuration + 0.29).Ease(CommonEase))
        .Insert(_moveDuration + 0.68, target.Wiggle())
        .On(Clock.Game);
}
