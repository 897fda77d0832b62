using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Windows;

/// <summary>
/// Shows a 3D figure in a window. The figure stands far away from the chapter and has its own camera. It is drawn below everything in the
/// window, so the window's frame has to leave that part transparent.
/// </summary>
public sealed class FigureView : Component
{
    private static readonly Vector3 FarAway = new(2000, 0, 0);

    // Hats are tilted back for the high camera of the fight. The stage's camera needs another angle.
    private static readonly Vector3 HatPosition = new(0, 0.53f, -0.03f), HatAngles = new(-10, 0, 0);

    /// <summary>Template of the figure's surroundings, with a camera and an object named "Stand" as the figure's parent.</summary>
    [Content(Required = true)] private Template _stage = null!;

    /// <summary>The figure that is shown before the first call of <see cref="Show"/>.</summary>
    [Content] private Template? _figure = null;

    /// <summary>The animation for figures that have no animator of their own.</summary>
    [Content] private StateMachine? _idle = null;

    private SceneObject? _spawnedStage;

    /// <summary>The current figure, for example to add a weapon to it.</summary>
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

        // Inactive during the changes, since animators read their clock and their rest pose when they are activated.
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
    }
}
