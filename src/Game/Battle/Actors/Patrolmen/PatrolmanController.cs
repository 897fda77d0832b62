using System.Numerics;
using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>A hired mercenary: a ghost who walks his round and shoots, until the altar gives him back his body.</summary>
public sealed class PatrolmanController : CharacterController<IPatrolman>, IFixedUpdate, ILateUpdate, IBehaviorActor<PatrolmanController>
{
    [Content(Required = true)] private PatrolmanAI _ai = null!;
    [Content] private float _attackRange = 10;
    [Content(Required = true)] private GhostSkin _ghostSkin = null!;
    [Content(Required = true)] private SceneObject _livingSkin = null!;
    [Content(Required = true)] private Particles _ghostEffect = null!;
    [Content(Required = true)] private Particles _reincarnationEffect = null!;

    private readonly BehaviorRunner<PatrolmanController> _runner = new();
    private EnemiesManager _enemiesManager = null!;
    private ProjectileManager? _projectileManager;

    /// <summary>The state of the patrolman's behaviours, such as his path and target. Null until he is given a path.</summary>
    public PatrolmanBehaviorData Data { get; private set; } = null!;
    public bool IsReincarnated => _livingSkin.Active;
    public Animator? Animator => (IsReincarnated ? _livingSkin : _ghostSkin.Object).Get<Animator>();

    BehaviorData IBehaviorActor<PatrolmanController>.BehaviorData => Data;
    BehaviorPattern<PatrolmanController>? IBehaviorActor<PatrolmanController>.GetNextPattern() =>
        IsReincarnated ? null : _ai.PatrolmanPattern;

    /// <param name="figure">The mercenary's living figure, from which his ghost is made, too.</param>
    public void Inject(IBattleRun run, int damage, Template figure)
    {
        (_enemiesManager, _projectileManager) = (EnemiesManager.Instance, ProjectileManager.Instance);
        // Nothing hurts him, so the view doesn't listen to his health.
        Model = new Patrolman(damage, run);
        _ghostSkin.Wear(figure);
        figure.Spawn(_livingSkin);
    }

    public void SetPatrolmanBehaviour(IReadOnlyList<Vector3> points) => SetPath(points, isPatrol: true);
    public void SetAltarBehaviour(IReadOnlyList<Vector3> points) => SetPath(points, isPatrol: false);
    public void ChangeDamage(int damage) => Character.ChangeDamage(damage);
    public void PlayReincarnationEffect() => _reincarnationEffect.Play();

    public void FixedUpdate() => Tick(BehaviorUpdateType.Fixed);

    public void LateUpdate()
    {
        if (Time.Delta > 0)
            Tick(BehaviorUpdateType.Late);
    }

    protected override void OnDestroyed()
    {
        if (_projectileManager.Exists())
            _projectileManager.DespawnShotsOf(this);
    }

    private void SetPath(IReadOnlyList<Vector3> points, bool isPatrol)
    {
        Data?.AttackController.Stop();
        _runner.Stop();
        UpdateMercenaryVisual(isReincarnated: !isPatrol);
        Data = new PatrolmanBehaviorData(this, points.Count > 0 ? points : [Transform.Position], isLooping: isPatrol);
        Get<PatrolmanAttackController>()!.Initialize(this);
        _runner.Init(this, Character);
        _runner.Start(_ai.GetPattern(isPatrol));
    }

    private void UpdateMercenaryVisual(bool isReincarnated)
    {
        (_ghostSkin.Object.Active, _livingSkin.Active) = (!isReincarnated, isReincarnated);
        if (isReincarnated)
            _ghostEffect.Stop();
        else
            _ghostEffect.Play();
    }

    private void Tick(BehaviorUpdateType updateType)
    {
        if (!_runner.Wants(updateType))
            return;

        Data.TargetEnemy = _enemiesManager.GetClosestEnemy(Transform.Position, _attackRange);
        _runner.Tick(updateType);
    }
}
