using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit;
using Embermoor.UI.Tutorial.Abilities;
using Embermoor.UI.Tutorial.Markers;
using Embermoor.UI.Tutorial.Steps;

namespace Embermoor.UI.Tutorial;

/// <summary>
/// Loads the tutorial's steps as soon as the managers are set up, so that the first scene's markers know whether a tutorial runs.
/// </summary>
public sealed class TutorialAppStartController : Component
{
    [Content(Required = true)] private TutorialData _tutorialData = null!;
    [Content(Required = true)] private GameCore _core = null!;

    protected override void OnCreated() => _core.Initialized += LoadSteps;
    protected override void OnDestroyed() => _core.Initialized -= LoadSteps;

    private void LoadSteps() => _core.TutorialManager.LoadSteps(_tutorialData);
}

/// <summary>
/// Passes the fixed offers of abilities to the tutorial, and lets it check its steps when something has changed in the fight.
/// </summary>
public sealed class TutorialBattleController : Component
{
    [Content(Required = true)] private TutorialData _tutorialData = null!;
    [Content(Required = true)] private TutorialAbilitiesConfig _tutorialAbilities = null!;

    private Action? _unsubscribe;

    protected override void OnCreated()
    {
        if (RunningTutorial.Manager is not { } tutorial)
            return;

        tutorial.LoadSteps(_tutorialData);
        tutorial.LoadAbilities(_tutorialAbilities.Pools);

        var core = GameCore.Instance;
        core.EventManager.SubscribeTo<ReturnToBaseEvent>(OnReturnToBase);
        core.EventManager.SubscribeTo<LeaveFromBaseEvent>(OnLeaveFromBase);
        var (potions, inventory, wallet, battle) = (
            core.ConsumablesStateManager, core.InventoryManager, core.CurrencyManager, core.BattleManager);
        potions.OnAdded += Evaluate;
        potions.OnEquipped += Evaluate;
        inventory.OnItemsAdd += Evaluate;
        wallet.CurrencyAmountChanged += Evaluate;
        battle.LevelUp += Evaluate;
        _unsubscribe = () =>
        {
            potions.OnAdded -= Evaluate;
            potions.OnEquipped -= Evaluate;
            inventory.OnItemsAdd -= Evaluate;
            wallet.CurrencyAmountChanged -= Evaluate;
            battle.LevelUp -= Evaluate;
        };
        tutorial.SetCanUseHubTeleport(true);
    }

    protected override void OnDestroyed() => _unsubscribe?.Invoke();

    private static void Evaluate() => RunningTutorial.Manager?.UpdateStep();
    private static void Evaluate<T>(T change) => Evaluate();

    private void OnReturnToBase(ReturnToBaseEvent e) => RunningTutorial.Manager?.SetCanUseHubTeleport(false);
    private void OnLeaveFromBase(LeaveFromBaseEvent e) => RunningTutorial.Manager?.SetCanUseHubTeleport(true);
}

/// <summary>Runs the current step's actions. A step that starts while input is blocked shows nothing until the player can act.</summary>
public sealed class TutorialMetaController : Component
{
    private TutorialManager? _tutorial;
    private TutorialStep? _running;
    private bool _isBlocked;

    protected override void OnStarted()
    {
        _tutorial = RunningTutorial.Manager;
        if (_tutorial == null)
            return;

        _tutorial.Started += OnStepChanged;
        _tutorial.Completed += OnStepChanged;
        _tutorial.Break += OnStepChanged;
        GameCore.Instance.EventManager.SubscribeTo<BlockEventSystemEvent>(OnBlock);
        GameCore.Instance.EventManager.SubscribeTo<UnblockEventSystemEvent>(OnUnblock);
        Show(_tutorial.CurrentStep);
    }

    protected override void OnDestroyed()
    {
        if (_tutorial == null)
            return;

        _tutorial.Started -= OnStepChanged;
        _tutorial.Completed -= OnStepChanged;
        _tutorial.Break -= OnStepChanged;
        Show(null);
    }

    private void OnStepChanged(TutorialStep step) => Show(_tutorial!.CurrentStep);
    private void OnBlock(BlockEventSystemEvent e) => _isBlocked = true;

    private void OnUnblock(UnblockEventSystemEvent e)
    {
        _isBlocked = false;
        Show(_tutorial!.CurrentStep);
    }

    private void Show(TutorialStep? step)
    {
        if (step == _running)
            return;

        foreach (var action in _running?.ActivatedAction ?? [])
            action.Stop();
        _running = _isBlocked ? null : step;
        foreach (var action in _running?.ActivatedAction ?? [])
            action.Run();
    }
}
