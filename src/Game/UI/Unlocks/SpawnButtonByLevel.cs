using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;

namespace Embermoor.UI.Unlocks;

/// <summary>
/// Announces each newly unlocked feature once, with a button that later flies to its place in the menu. A click on that button opens the
/// feature. Opening the feature from the menu ends the announcement too.
/// </summary>
public sealed class SpawnButtonByLevel : Component
{
    private const double PopSeconds = 0.26;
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
    public void SetTarget(BattleWindowType type, Transform button)
    {
        _targets[type] = button;
        button.Object.Get<Button>()?.OnClick += () => Dismiss(type);
    }

    public void TryShowButton()
    {
        if (_view != null || _levelsToUnlockIcons.Elements.Find(IsDue) is not { } feature)
            return;

        (_view, _announced) = (_template.Spawn(Object), feature.Type);
        _view.Show(feature, () => _targets[feature.Type].Object.Get<Control>()!.Press());
        _view.Seen += () => Dismiss(feature.Type);
        _view.Transform.LocalScale = Vector3.Zero;
        _view.Transform.ScaleTo(1, PopSeconds).Ease(CommonEase);
    }

    protected override void OnStarted()
    {
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        TryShowButton();
    }

    private void OnLevelChanged(LevelChangedEvent e) => TryShowButton();

    private bool IsDue(UnlockIcon feature) =>
        _targets.ContainsKey(feature.Type) && _levelsToUnlockIcons.IsUnlocked(feature.Type) && !HasWindowShowed(feature.Type);

    private void Dismiss(BattleWindowType type)
    {
        if (_view == null || type != _announced || HasWindowShowed(type))
            return;

        GameCore.Instance.QuickSaveManager.Add(GetHashCodeForSaving(type), 0);
        GameCore.Instance.StateProvider.Save(async: true);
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
