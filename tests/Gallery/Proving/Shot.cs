using System.Numerics;
using Embermoor.Engine;

namespace Gallery.Proving;

/// <summary>Flies straight on, looking ahead with a ray in every step.</summary>
public sealed class Shot : Component, IFixedUpdate
{
    [Content] private float _speed = 16;
    [Content] private float _life = 1;
    [Content] private int _damage = 20;
    [Content] private LayerMask _targets = LayerMask.Default;
    [Content(Required = true)] private Template _hit = null!;

    private Field _field = null!;
    private double _end;

    public void FixedUpdate()
    {
        var step = _speed / Clock.Rate;
        if (Physics.Ray(Transform.Position, Transform.Forward, step, out var hit, _targets))
            Land(hit);
        else if (Clock.Game.Seconds >= _end)
            _field.GiveBack(Object);
        else
            Transform.Position += Transform.Forward * step;
    }

    protected override void OnCreated() => _field = GetInParents<Field>()!;

    protected override void OnEnabled()
    {
        _end = Clock.Game.Seconds + _life;
        Get<Trail>()?.Clear();
    }

    private void Land(RayHit hit)
    {
        _field.Show(_hit, hit.Point, Quaternion.Identity);
        _field.GiveBack(Object);
        var isCritical = VisualRandom.Value < 0.12f;
        var damage = (int)(_damage * VisualRandom.Range(0.8f, 1.3f) * (isCritical ? 2.5f : 1));
        hit.Collider.Object.GetInParents<Walker>()?.Hit(damage, isCritical);
        hit.Collider.Object.GetInParents<Runner>()?.Hit(damage);
    }
}
