using System.Numerics;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>A visitor on the field: appears, waits until the hero has answered him, and leaves.</summary>
public abstract class NpcController : Component
{
    [Content(Required = true)] private VisitorTrigger _trigger = null!;
    [Content(Required = true)] private Collider _interactCollider = null!;
    [Content(Required = true)] private ObjectSpawnAnimatorController _animator = null!;
    [Content] private NpcAudioController? _audioController = null;

    /// <summary>The sign with the visitor's name and icon, which shows from afar that he waits.</summary>
    [Content(Required = true)] private SceneObject _sign = null!;

    private Sequence? _presentation;

    public event Action<NpcType>? OnInteracted;

    public abstract NpcType Type { get; }

    /// <summary>The visit for which the visitor was last shown; null before the first.</summary>
    public NpcAppearData? Data { get; private set; }

    public bool IsWaiting => IsLive && _interactCollider.Enabled;

    public bool TrySetupFor(NpcAppearData data) => data.NpcType == Type;

    public void Show(NpcAppearData data, Vector3 position)
    {
        if (!TrySetupFor(data))
            return;

        Data = data;
        Transform.Position = position;
        Object.Active = true;
        SetWaiting(true);
        _animator.Show();
        PlayEntrance(StartPresentation());
        // With his entrance, which waits for the end of a loading screen.
        After(0, () => _audioController?.PlaySpawnSound());
    }

    public void Hide()
    {
        SetWaiting(false);
        PlayLeaving(StartPresentation());
    }

    public void HideWithoutAnimation()
    {
        SetWaiting(false);
        _presentation?.Stop();
        Object.Active = false;
        _animator.HideWithoutAnimation();
    }

    /// <summary>Called when the visitor's window has closed and his requests are answered. He leaves.</summary>
    public void OnInteractionCompleted()
    {
        _audioController?.PlayUnspawnSound();
        Hide();
    }

    /// <param name="steps">Sequence for everything that happens later. It runs on game time, so it stops while a window is open.</param>
    protected abstract void PlayEntrance(Sequence steps);

    /// <summary>Plays the visitor's departure. Must call <see cref="MoveAway"/>, at once or among the steps.</summary>
    protected abstract void PlayLeaving(Sequence steps);

    protected void MoveAway() => _animator.Hide(() => Object.Active = false);

    protected override void OnCreated() => _trigger.OnHeroStands += Interact;

    private void Interact()
    {
        if (IsWaiting)
            OnInteracted?.Invoke(Type);
    }

    private void SetWaiting(bool isWaiting) => _interactCollider.Enabled = _sign.Active = isWaiting;

    private Sequence StartPresentation()
    {
        _presentation?.Stop();
        return _presentation = new Sequence(this);
    }
}
