using Embermoor.Engine;

namespace Engine.Tests;

public sealed class PaintedTexturesTests
{
    [Fact]
    public void The_ground_repeats_without_a_seam()
    {
        var ground = GroundPaint.Strokes();

        // Across the border neighbours differ no more than they do inside.
        Assert.InRange(Step(ground, ground.Width - 1, 0), 0, Step(ground, 500, 501) * 1.5 + 2);
        Assert.True(Step(ground, 500, 501) > 0, "the picture is blank");
    }

    private static double Step(Texture t, int left, int right)
    {
        double sum = 0;
        for (var y = 0; y < t.Height; y++)
        {
            for (var c = 0; c < 4; c++)
                sum += Math.Abs(t.Pixels[(y * t.Width + left) * 4 + c] - t.Pixels[(y * t.Width + right) * 4 + c]);
        }

        return sum / t.Height / 4;
    }

    [Fact]
    public void A_plan_shows_a_path_where_it_was_asked_for()
    {
        var plan = GroundPaint.Plan((x, z) => (GroundPaint.Band(MathF.Abs(z - 20), 2), 0, 0), seed: 1);

        Assert.True(Path(0, 20) > 200 && Path(-30, 20) > 200);
        Assert.Equal(0, Path(0, -20));

        byte Path(float x, float z) => plan.Pixels[((int)((0.5f - z / 64) * 256) * 256 + (int)((x / 64 + 0.5f) * 256)) * 4];
    }

    [Fact]
    public void Only_the_rows_that_were_painted_are_uploaded()
    {
        var atlas = new Texture(64, 2048);
        foreach (var (top, height) in new[] { (1800, 40), (100, 40), (1860, 20), (120, 40), (1840, 20) })
            atlas.MarkDirty(top, height);

        Assert.Equal([(100, 160), (1800, 1880)], atlas.Dirty.Order());
    }

    [Fact]
    public void Every_effect_has_a_sprite_inside_its_cell()
    {
        var sprites = EffectTextures.Sprites();
        var cell = sprites.Width / EffectTextures.SpriteColumns;
        foreach (var sprite in Enum.GetValues<EffectSprite>())
        {
            int left = (int)sprite % EffectTextures.SpriteColumns * cell, top = (int)sprite / EffectTextures.SpriteColumns * cell;
            var covered = 0;
            for (var y = 0; y < cell; y++)
            {
                for (var x = 0; x < cell; x++)
                {
                    var alpha = sprites.Pixels[((top + y) * sprites.Width + left + x) * 4 + 3];
                    covered += alpha > 0 ? 1 : 0;
                    Assert.True(alpha == 0 || (x > 0 && y > 0 && x < cell - 1 && y < cell - 1), $"{sprite} bleeds into its neighbour");
                }
            }

            Assert.True(covered > 200, $"{sprite} is empty");
        }
    }
}
