using System.Numerics;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.BlackHole;

/// <summary>Pulls the bodies in its zone toward its centre, the harder the farther out they are, whatever their mass.</summary>
public sealed class RigidBodyMagnet : Component, IZoneListener, IFixedUpdate
{
    [Content(Required = true)] private SphereCollider _collider = null!;
    [Content] private float _magnetForce = 100;

    /// <summary>Drag that each body in the zone gains in every physics step. The body keeps it when it leaves.</summary>
    [Content] private float _drag = 0.001f;

    /// <summary>The bodies in the zone, each with the collider that has entered it.</summary>
    private readonly List<(Body Body, Collider Collider)> _caught = [];

    public void ToggleCollider(bool state)
    {
        _collider.Enabled = state;
        _caught.Clear();
    }

    public void OnZoneEnter(Collider other)
    {
        if (other.Body is { } body && body.Object.Tag != Tags.Missile && IndexOf(body) < 0)
            _caught.Add((body, other));
    }

    public void OnZoneExit(Collider other)
    {
        if (IndexOf(other.Body) is >= 0 and var index)
            _caught.RemoveAt(index);
    }

    public void FixedUpdate()
    {
        for (var i = _caught.Count - 1; i >= 0; i--)
        {
            // An enemy that dies or vanishes sends no exit event, and its pooled body would be pulled wherever it appears next.
            if (_caught[i].Collider.IsLive)
                Pull(_caught[i].Body);
            else
                _caught.RemoveAt(i);
        }
    }

    protected override void OnCreated()
    {
        Transform.LocalScale = Vector3.One;
        ToggleCollider(true);
    }

    protected override void OnDisabled() => _caught.Clear();

    private void Pull(Body body)
    {
        var toCentre = Transform.Position - body.Position;
        body.Velocity = Vector3.Zero;
        body.AddForce(toCentre * (toCentre.Length() / _collider.Radius * body.Mass * _magnetForce / Clock.Rate));
        body.Drag += _drag;
    }

    private int IndexOf(Body? body)
    {
        for (var i = 0; i < _caught.Count; i++)
        {
            if (_caught[i].Body == body)
                return i;
        }

        return -1;
    }
}
