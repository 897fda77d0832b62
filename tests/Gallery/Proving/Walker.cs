using System.Numerics;
using Embermoor.Engine;

namespace Gallery.Proving;

/// <summary>Follows the hero in a place of its own in the crowd, ever closer, and comes back from the dead.</summary>
public sealed class Walker : Component, IFixedUpdate, IClipEvents
{
    private const float Nearest = 3.2f, Farthest = 33, Approach = 0.25f, Muzzle = 0.9f, TurnBetweenShots = 47;

    [Content] private float _speed = 2.5f;
    [Content] private int _health = 60;
    [Content] private Template? _shot = null;
    [Content] private float _interval = 1;
    [Content(Required = true)] private Template _death = null!;
    [Content(Required = true)] private Rectangle _bar = null!;

    private Field _field = null!;
    private Body _body = null!;
    private Animator _animator = null!;
    private Look _look = null!;
    private Vector3 _place;
    private int _left;
    private double _nextShot;
    private float _shotTurn;

    public bool IsAlive => _left > 0;

    public void FixedUpdate()
    {
        if (!IsAlive)
            return;
        var hero = _field.Hero.Transform.Position;
        if (_place.LengthSquared() > Nearest * Nearest)
            _place -= Rotations.SafeNormalize(_place) * (Approach / Clock.Rate);
        var way = hero + _place - _body.Position;
        var isWalking = way.LengthSquared() > 0.3f;
        if (isWalking)
            _body.Push(Rotations.SafeNormalize(way) * (_speed / Clock.Rate));
        _animator.Set("move_speed", isWalking ? 1f : 0);
        Turn(isWalking && way.LengthSquared() > 9 ? way : hero - _body.Position);
        if (_shot != null && Clock.Game.Seconds >= _nextShot)
        {
            _nextShot = Clock.Game.Seconds + _interval;
            _field.Show(_shot, _body.Position + new Vector3(0, Muzzle, 0), Rotations.Yaw(_shotTurn += TurnBetweenShots));
        }
    }

    public void Hit(int damage, bool isCritical)
    {
        if (!IsAlive)
            return;
        _left = Math.Max(0, _left - damage);
        _bar.AnchorMax = new Vector2(_left / (float)_health, 1);
        _look.FlashTo(0, 0.15).From(1f);
        _field.ShowDamage(_bar.Object, damage, isCritical);
        _animator.SetTrigger("on_hit");
        if (IsAlive)
            return;
        _animator.Set("is_dead", true);
        _bar.Object.Parent!.Active = false;
        Get<Collider>()!.Enabled = false;
        _field.Hero.Kills++;
    }

    public void OnClipEvent(string name, string text)
    {
        if (name != "AnimationEvent_Died")
            return;
        _field.Show(_death, _body.Position + new Vector3(0, 0.6f, 0), Quaternion.Identity);
        Rise();
    }

    protected override void OnCreated()
    {
        (_field, _body, _animator, _look) = (GetInParents<Field>()!, Get<Body>()!, GetInChildren<Animator>()!, Get<Look>()!);
        Rise();
    }

    /// <summary>Somewhere in the crowd, as thick in its middle as at its rim.</summary>
    private void Rise()
    {
        var way = VisualRandom.InUnitCircle();
        var distance = float.Lerp(Nearest, Farthest, way.Length());
        _place = Rotations.SafeNormalize(new Vector3(way.X, 0, way.Y)) * distance;
        _left = _health;
        _nextShot = Clock.Game.Seconds + VisualRandom.Value * _interval;
        _bar.AnchorMax = Vector2.One;
        _bar.Object.Parent!.Active = true;
        Get<Collider>()!.Enabled = true;
        _animator.Set("is_dead", false);
        _body.Position = _field.Hero.Transform.Position + _place * (_body.Position == default ? 1 : Farthest / distance);
    }

    private void Turn(Vector3 way) =>
        Transform.Rotation = Rotations.Lerp(Transform.Rotation, Rotations.LookAlong(way with { Y = 0 }, Transform.Rotation), 0.15f);
}
