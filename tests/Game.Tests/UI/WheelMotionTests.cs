using Embermoor.Engine;
using Embermoor.UI.Kit.Wheels;

namespace Game.Tests.UI;

public class WheelMotionTests
{
    [Theory]
    [InlineData(240)]
    [InlineData(60)]
    [InlineData(10)]
    public void A_wheel_only_turns_forward_and_stops_on_its_slot_in_about_three_seconds(int framesPerSecond)
    {
        for (var target = -315; target <= 315; target += 45)
        {
            var motion = new WheelMotion(new WheelSettings(), startAngle: 350, target);
            var frames = 0;
            for (; !motion.IsOver; frames++)
            {
                var before = motion.Angle;
                motion.Advance(1f / framesPerSecond);
                Assert.InRange(motion.Angle - before, -0.001, 1000.0 / framesPerSecond);
            }

            Assert.Equal(0, Rotations.DeltaAngle(motion.Angle, target), tolerance: 0.01);
            Assert.InRange((double)frames / framesPerSecond, 3, 3.8);
        }
    }
}
