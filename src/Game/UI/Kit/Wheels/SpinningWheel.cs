using System.Numerics;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.UI.Kit.Wheels;

/// <summary>
/// A wheel of fortune with a needle at the top. The slots are children of the face, each rotated to its place on the wheel.
/// </summary>
public sealed class SpinningWheel : Component
{
    /// <summary>The longest time step in seconds, so that the wheel continues smoothly after a slow frame instead of jumping.</summary>
    private const float LongestStep = 0.1f;
    private const float NeedleFlick = 22;

    [Content(Required = true)] private Transform _face = null!;
    [Content(Required = true)] private Transform _needle = null!;
    [Content] private int _slotCount = 8;
    [Content] private WheelSettings _settings = new();

    private float _angle;

    /// <summary>Spins the wheel until the slot is under the needle. The task is cancelled if the wheel is destroyed.</summary>
    public async Task SpinTo(Component slot)
    {
        var motion = new WheelMotion(_settings, _angle % 360, -slot.Transform.LocalAngles.Z);
        var audio = AudioController.Instance;
        audio.PlaySoundLoop(UISounds.FortuneTellerWheel);
        try
        {
            while (!motion.IsOver)
            {
                await Frame.Next(UntilDestroyed);
                if (!Application.IsPaused)
                    motion.Advance(Math.Min(Time.RealDelta, LongestStep));

                Turn(motion.Angle);
            }
        }
        finally
        {
            if (!Application.IsQuitting)
                audio.StopSound();
        }
    }

    private void Turn(float angle)
    {
        _angle = angle;
        _face.LocalAngles = new Vector3(0, 0, angle);

        // The needle is deflected while the border between two slots passes it.
        var withinSlot = angle * _slotCount / 360 % 1;
        _needle.LocalAngles = new Vector3(0, 0, -NeedleFlick * Math.Max(0, 1 - Math.Abs(withinSlot - 0.5f) * 4));
    }
}
