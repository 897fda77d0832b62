using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;

namespace Embermoor.UI.Unlocks;

/// <summary>Announces a feature that has opened, once: its button pops up, and a click sends it to its place in the menu.</summary>
public sealed class SpawnButtonByLevel : Component
{
    private const double PopSeconds = 0.26;
    private static readonly int SaveKeyBase = HashHelper.ComputeClassicHash("SpawnButtonByLevel");

    [Content(Required = true)] private LevelsToUnlockIcons _levelsToUnlockIcons = null!;
    [Content(Required = true)] private NewFeatureView _template = null!;
    [Content] private float _moveDuration = 0.3f;

    private readonly Dictionary<BattleWindowType, Transform> _targets = [];
    private bool _hasSpawnedButton;

    private static Ease CommonEase => Ease.SineInOut;

    public static int GetHashCodeForSaving(BattleWindowType type) => unchecked(SaveKeyBase + (int)type);

    public static bool HasWindowShowed(BattleWindowType type) => GameCore.Instance.QuickSaveManager.HasSave(GetHashCodeForSaving(type));

    /// <summary>A feature without a button on the HUD is never announced.</summary>
    public void SetTarget(BattleWindowType type, Transform button) => _targets[type] = button;

    public void TryShowButton()
    {
        if (_hasSpawnedButton || _levelsToUnlockIcons.Elements.Find(IsDue) is not { } feature)
            return;

        _hasSpawnedButton = true;
        var view = _template.Spawn(Object);
        view.Show(feature, () => Dismiss(view, feature.Type));
        view.Transform.LocalScale = Vector3.Zero;
        view.Transform.ScaleTo(1, PopSeconds).Ease(CommonEase);
    }

    protected override void OnStarted()
    {
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        TryShowButton();
    }

    private void OnLevelChanged(LevelChangedEvent e) => TryShowButton();

    private bool IsDue(UnlockIcon feature) =>
        _targets.ContainsKey(feature.Type) && _levelsToUnlockIcons.IsUnlocked(feature.Type) && !HasWindowShowed(feature.Type);

    private void Dismiss(NewFeatureView view, BattleWindowType type)
    {
        GameCore.Instance.QuickSaveManager.Add(GetHashCodeForSaving(type), 0);
        GameCore.Instance.StateProvider.Save(async: true);
        Fly(view.Transform, _targets[type]).OnEnd(() =>
        {
            view.Object.Destroy();
            _hasSpawnedButton = false;
            TryShowButton();
        });
    }

    /// <summary>The button shrinks into its target, which swells and wobbles.</summary>
    private Tween Fly(Transform button, Transform target) => new Sequence(this)
        .Insert(0.51, button.ScaleTo(0, _moveDuration + 0.29).Ease(CommonEase))
        .Insert(0.51, button.MoveTo(target.Position, _moveDuration + 0.29).Ease(CommonEase))
        .Insert(_moveDuration + 0.68, target.Wiggle())
        .On(Clock.Game);
}
