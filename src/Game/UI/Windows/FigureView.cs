using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Windows;

/// <summary>
/// Shows a 3D figure in a window. It stands on a stage far from the chapter, seen by a camera of its own, and lies under everything that
/// the window draws: so the frames that have one leave its place free.
/// </summary>
public sealed class FigureView : Component
{
    private static readonly Vector3 FarAway = new(2000, 0, 0);

    // Hats lean back, so that the high camera of the fight sees the face.
    private static readonly Vector3 HatPosition = new(0, 0.53f, -0.03f), HatAngles = new(-10, 0, 0);

    /// <summary>Has a camera, and an object "Stand" for the figure.</summary>
    [Content(Required = true)] private Template _stage = null!;

    /// <summary>Shown until <see cref="Show"/> is given another one.</summary>
    [Content] private Template? _figure = null;

    /// <summary>For figures that bring no animator.</summary>
    [Content] private StateMachine? _idle = null;

    private SceneObject? _spawnedStage;

    /// <summary>The figure on the stage, to put things into its hands.</summary>
    public SceneObject? Figure { get; private set; }

    /// <param name="figure">A model from content/Figures, without the components that make it fight.</param>
    /// <param name="prepare">Adds to the figure before its components start.</param>
    public SceneObject Show(Template figure, Action<SceneObject>? prepare = null)
    {
        if (_spawnedStage == null)
        {
            _spawnedStage = _stage.Spawn(_stage.Root.Transform.LocalPosition + FarAway, Quaternion.Identity);
            _spawnedStage.Add<StillBackground>();
            _spawnedStage.KeepAcrossScenes();
        }

        // Animators take their clock and their resting pose when they are switched on.
        _spawnedStage.Active = false;
        Figure?.Destroy();
        Figure = figure.Spawn(_spawnedStage.Find("Stand"));
        prepare?.Invoke(Figure);
        Pose(Figure);
        _spawnedStage.Active = IsLive;
        return Figure;
    }

    protected override void OnEnabled()
    {
        if (Figure == null && _figure != null)
            Show(_figure);

        _spawnedStage?.Active = true;
    }

    protected override void OnDisabled()
    {
        if (_spawnedStage.Exists())
            _spawnedStage.Active = false;
    }

    protected override void OnDestroyed()
    {
        if (_spawnedStage.Exists())
            _spawnedStage.Destroy();
    }

    private void Pose(SceneObject figure)
    {
        if (figure.Find("Hat")?.Transform is { } hat && hat.LocalRotation != Quaternion.Identity)
            (hat.LocalPosition, hat.LocalAngles) = (HatPosition, HatAngles);

        if (_idle != null && figure.GetInChildren<Animator>(inactiveToo: true) == null)
            figure.Add<Animator>().Machine = _idle;

        foreach (var animator in figure.GetAllInChildren<Animator>(inactiveToo: true))
            animator.RealTime = true;
    }
}
