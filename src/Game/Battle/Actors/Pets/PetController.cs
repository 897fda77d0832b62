using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Actors.Pets.Minds;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Pets;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Pets;

/// <summary>A pet on the field. It keeps to its place beside the hero, and attacks what is in his range.</summary>
public sealed class PetController : CharacterController<Pet>,
    IFixedUpdate, ILateUpdate, IBehaviorActor<PetController>, IActiveEffectsCharacteristicHolder
{
    private const float RangeWithoutHero = 8;

    [Content(Required = true)] private PetAI _ai = null!;
    [Content] private PetAnimationController? _animationController = null;

    private readonly BehaviorRunner<PetController> _runner = new();
    private EnemiesManager _enemiesManager = null!;
    private PlayerController? _playerController;

    /// <summary>
    /// The state of the pet's behaviours. Null until <see cref="Inject"/>, and always for a pet that is only shown in a window.
    /// </summary>
    public PetBehaviorData Data { get; private set; } = null!;
    public PetData PetData => Character.Data;
    public bool InBattle => Data.TargetEnemy.Exists();
    public bool IsUseNavigation => _ai.IsUseNavigation;
    public Animator? Animator => _animationController?.Animator;
    public ActiveEffectsCharacteristic ActiveEffectCharacteristic { get; } = new();

    BehaviorData IBehaviorActor<PetController>.BehaviorData => Data;
    BehaviorPattern<PetController> IBehaviorActor<PetController>.GetNextPattern() => _ai.GetPattern(InBattle);

    /// <param name="anchor">The pet's place beside the hero.</param>
    public void Inject(Transform anchor, PlayerController? playerController, EnemiesManager enemiesManager)
    {
        (_playerController, _enemiesManager) = (playerController, enemiesManager);
        Data = new PetBehaviorData(this, anchor, playerController?.Transform ?? anchor);
        Get<PetAttackController>()!.Initialize(this);
        Get<PetAbilitiesController>()?.Inject(this);
        _runner.Init(this, Character);
    }

    /// <summary>Stops the pet's current behaviour and starts the next one.</summary>
    public void StartPatterns()
    {
        Stop();
        _runner.DoBehavior();
    }

    public void Stop()
    {
        if (Data == null)
            return;

        Data.AttackController.Stop();
        Data.Reset();
        Data.ResetVelocity();
        Animator?.Speed = 1;
        _runner.Stop();
    }

    public void FixedUpdate() => Tick(BehaviorUpdateType.Fixed);

    public void LateUpdate()
    {
        if (Time.Delta > 0)
            Tick(BehaviorUpdateType.Late);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Stop();
    }

    private void Tick(BehaviorUpdateType updateType)
    {
        if (!_runner.Wants(updateType))
            return;

        Data.TargetEnemy = _playerController.Exists()
            ? _enemiesManager.GetClosestEnemy(_playerController.Transform.Position, _playerController.ShootingController.AttackRange)
            : _enemiesManager.GetClosestEnemy(Transform.Position, RangeWithoutHero);
        _runner.Tick(updateType);
    }
}
