using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Visitors;

/// <summary>Moves the parts of a person or a stall into place when it appears, and away when it leaves.</summary>
public sealed class ObjectSpawnAnimatorController : Component
{
    public const string SpawnKey = "spawn", UnspawnKey = "unspawn";

    [Content] private Animator? _animator = null;
    [Content] private List<ObjectSpawnAnimation> _animations = [];

    private Sequence? _sequence;

    public void Show()
    {
        Interrupt(SpawnKey);
        _sequence = new Sequence(this);
        foreach (var part in _animations)
        {
            (part.Transform.LocalPosition, part.Transform.LocalAngles) = (part.UnspawnPosition, part.SpawnRotation);
            _sequence.Insert(part.SpawnDelay, part.Transform.LocalMoveTo(part.SpawnPosition, part.SpawnTime).Ease(part.SpawnEase));
        }
    }

    public void Hide(Action? onComplete = null)
    {
        Interrupt(UnspawnKey);
        _sequence = new Sequence(this);
        foreach (var part in _animations)
        {
            (part.Transform.LocalPosition, part.Transform.LocalAngles) = (part.SpawnPosition, part.UnspawnRotation);
            _sequence.Insert(part.UnspawnDelay, part.Transform.LocalMoveTo(part.UnspawnPosition, part.UnspawnTime).Ease(part.UnspawnEase));
        }

        if (onComplete != null)
            _sequence.OnEnd(onComplete);
    }

    public void HideWithoutAnimation() => Interrupt(UnspawnKey);

    private void Interrupt(string trigger)
    {
        if (_animator is { IsLive: true })
            _animator.SetTrigger(trigger);

        _sequence?.Stop();
    }
}

/// <summary>One moving part. Positions and angles are local; the angles are set when a move starts.</summary>
[Content]
public sealed class ObjectSpawnAnimation
{
    [Content(Required = true)] public Transform Transform { get; set; } = null!;
    public float SpawnDelay { get; set; }
    public float SpawnTime { get; set; }

    /// <summary>The part's local position while the object is shown.</summary>
    public Vector3 SpawnPosition { get; set; }
    public Ease SpawnEase { get; set; }
    public Vector3 SpawnRotation { get; set; }
    public float UnspawnDelay { get; set; }
    public float UnspawnTime { get; set; }

    /// <summary>The part's local position while the object is hidden.</summary>
    public Vector3 UnspawnPosition { get; set; }
    public Ease UnspawnEase { get; set; }
    public Vector3 UnspawnRotation { get; set; }
}
