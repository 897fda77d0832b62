using System.Numerics;
using Embermoor.Battle.UI.Movement;
using Embermoor.Engine;

namespace Gallery.Proving;

/// <summary>The hero: walks where keys or the stick say, and shoots at the nearest monster in range.</summary>
public sealed class Runner : Component, IFixedUpdate, IUpdate
{
    [Content] private float _speed = 5;
    [Content] private float _range = 7;
    [Content] private float _interval = 0.16f;
    [Content] private int _health = 400;
    [Content(Required = true)] private Template _shot = null!;
    [Content(Required = true)] private Template _flash = null!;
    [Content(Required = true)] private Rectangle _bar = null!;
    [Content(Required = true)] private SceneObject _mark = null!;

    private readonly Collider[] _near = new Collider[50];
    private Field _field = null!;
    private Body _body = null!;
    private Animator _animator = null!;
    private Joystick? _stick;
    private Walker? _target;
    private double _nextShot;
    private int _left;
    private bool _isLeftHand;

    public int Kills { get; set; }
    public int Gems { get; set; }

    /// <summary>A bolt to every side.</summary>
    public void ShootAround(int count)
    {
        for (var i = 0; i < count; i++)
            Shoot(Rotations.Yaw(360f * i / count));
    }

    public void Heal()
    {
        _left = _health;
        ShowHealth();
    }

    public void Hit(int damage)
    {
        _left = Math.Max(_health / 5, _left - damage);
        ShowHealth();
        Get<Look>()!.FlashTo(0, 0.2).From(0.7f);
    }

    public void FixedUpdate()
    {
        var way = new Vector2(Input.RawAxis("Horizontal"), Input.RawAxis("Vertical"));
        if (way == default && _stick != null)
            way = _stick.Direction;
        if (way.LengthSquared() > 1)
            way = Vector2.Normalize(way);
        var walk = new Vector3(way.X, 0, way.Y);
        _body.Push(walk * (_speed / Clock.Rate));

        var facing = _target != null ? _target.Transform.Position - _body.Position : walk;
        Transform.Rotation = Rotations.Lerp(Transform.Rotation, Rotations.LookAlong(facing with { Y = 0 }, Transform.Rotation), 0.3f);
        var seen = Vector3.Transform(walk, Quaternion.Conjugate(Transform.Rotation));
        _animator.Set("move_speed", way.Length());
        _animator.Set("horizontal", seen.X);
        _animator.Set("vertical", seen.Z);
    }

    public void Update()
    {
        Aim();
        if (_target == null || Clock.Game.Seconds < _nextShot)
            return;
        _nextShot = Clock.Game.Seconds + _interval;
        _animator.SetTrigger("is_attack");
        Shoot(Rotations.LookAlong((_target.Transform.Position - Transform.Position) with { Y = 0 }, Transform.Rotation));
    }

    protected override void OnCreated()
    {
        (_body, _animator) = (Get<Body>()!, GetInChildren<Animator>()!);
        _left = _health;
    }

    protected override void OnStarted()
    {
        (_field, _stick) = (Scenes.Find<Field>()!, Scenes.Find<Joystick>());
        _animator.Set("can_shoot", true);
    }

    private void ShowHealth() => _bar.AnchorMax = new Vector2(_left / (float)_health, 1);

    private void Aim()
    {
        var old = _target;
        _target = null;
        var best = _range * _range;
        var count = Physics.Overlap(Transform.Position, _range, _near, LayerMask.Of("Enemy"));
        for (var i = 0; i < count; i++)
        {
            var away = Vector3.DistanceSquared(_near[i].Transform.Position, Transform.Position);
            if (away < best && _near[i].Get<Walker>() is { IsAlive: true } walker)
                (_target, best) = (walker, away);
        }
        _mark.Active = _target != null;
        if (_target != null)
            _mark.Transform.Position = _target.Transform.Position;
        if (old == _target)
            return;
        if (old != null)
            old.Get<Look>()!.Line = LineColour.Ink;
        if (_target != null)
            _target.Get<Look>()!.Line = LineColour.Target;
        _animator.Set("is_attack_state", _target != null);
    }

    /// <summary>From one hand, then from the other.</summary>
    private void Shoot(Quaternion turn)
    {
        _isLeftHand = !_isLeftHand;
        var muzzle = Transform.Position + Vector3.Transform(new Vector3(_isLeftHand ? -0.4f : 0.4f, 1, 0.9f), turn);
        _field.Show(_shot, muzzle, turn);
        _field.Show(_flash, muzzle, turn);
    }
}
