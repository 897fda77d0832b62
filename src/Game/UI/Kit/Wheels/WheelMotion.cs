using Embermoor.Engine;

namespace Embermoor.UI.Kit.Wheels;

[Content]
public sealed class WheelSettings
{
    /// <summary>Whole turns before the wheel reaches its slot; 1 at least.</summary>
    public float CirclesToRotate { get => Math.Max(1, MathF.Round(field)); set; } = 4;

    /// <summary>
    /// Deceleration in degrees per second squared. Increased if braking would otherwise take longer than <see cref="RollTime"/>.
    /// </summary>
    public float BrakingForce { get => Math.Max(field, CirclesToRotate * 360 / (RollTime * RollTime)); set; } = 1.5f;

    /// <summary>Seconds that the movement to the slot would take without braking.</summary>
    public float RollTime { get; set; } = 2;

    /// <summary>Seconds in which the wheel speeds up.</summary>
    public float RaceTime { get; set; } = 0.5f;

    /// <summary>The share of the missing speed that is gained per frame, over the time of acceleration from 0 to 1.</summary>
    public Curve RaceCurve { get; set; } = new((0, 0), (1, 1));
}

/// <summary>
/// The movement of a wheel: it accelerates, turns evenly, and brakes so that it stops exactly at the target, whatever the frame rate.
/// </summary>
public sealed class WheelMotion(WheelSettings settings, float startAngle, float targetAngle)
{
    private readonly float _raceSpeed = (settings.CirclesToRotate * 360 + AngleTo(targetAngle, startAngle)) / settings.RollTime;

    private float _time, _speed;
    private float? _cruiseStart;

    /// <summary>The wheel's angle in degrees. It grows beyond 360 and never decreases.</summary>
    public float Angle { get; private set; } = startAngle;
    public bool IsOver { get; private set; }

    public void Advance(float seconds)
    {
        if (_cruiseStart is { } start)
            Roll(start, seconds);
        else
            Race(seconds);
    }

    private static float AngleTo(float target, float from) => ((target - from) % 360 + 360) % 360;

    private void Race(float seconds)
    {
        _time += seconds;
        Angle += _speed * seconds;
        _speed += (_raceSpeed - _speed) * Math.Clamp(settings.RaceCurve.At(_time / settings.RaceTime), 0, 1);
        if (_time >= settings.RaceTime)
            (_cruiseStart, _time) = (Angle, 0);
    }

    private void Roll(float start, float seconds)
    {
        _time += seconds;
        var distance = (settings.CirclesToRotate - 1) * 360 + AngleTo(targetAngle, start);
        var speed = distance / settings.RollTime;
        var brakingTime = speed / settings.BrakingForce;
        var timeLeft = Math.Max(0, settings.RollTime + brakingTime / 2 - _time);
        Angle = start + (timeLeft > brakingTime ? speed * _time : distance - settings.BrakingForce * timeLeft * timeLeft / 2);
        IsOver = timeLeft == 0;
    }
}
