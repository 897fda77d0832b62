using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Draws the quads between the models that one camera sees: marks and warnings on the ground, particles, trails, projectiles.</summary>
internal sealed class WorldQuadDrawer(QuadDrawer drawer)
{
    private readonly QuadBatch _onGround = new(), _inAir = new(), _warnings = new();
    private View _view;

    /// <summary>Called once for each camera.</summary>
    public void Fill(QuadSources quads, LayerMask mask, in View view, float blend)
    {
        _view = view;
        _onGround.Clear();
        _inAir.Clear();
        _warnings.Clear();
        foreach (var source in quads.All)
        {
            if (mask.Contains(source.Layer) && source.Pass != QuadPass.Over)
                quads.Emit(source, BatchOf(source.Pass), view.Point, blend);
        }
    }

    /// <param name="height">They are seen through whatever is lower than that.</param>
    /// <returns>The number of draw calls.</returns>
    public int Draw(QuadPass pass, float height, float opacity)
    {
        var batch = BatchOf(pass);
        drawer.Draw(batch, Lift(height) * _view.Clip, opacity);
        return batch.Runs.Count;
    }

    private QuadBatch BatchOf(QuadPass pass) => pass switch
    {
        QuadPass.Ground => _onGround,
        QuadPass.Warning => _warnings,
        _ => _inAir,
    };

    /// <summary>Moves things toward the eye, so that they lie higher and yet at the same place in the picture.</summary>
    private Matrix4x4 Lift(float height) => _view.IsOrthographic
        ? Matrix4x4.CreateTranslation(_view.Point.Forward * -height)
        : Matrix4x4.CreateScale(1 - height / MathF.Max(_view.Point.Eye.Y, height * 2), _view.Point.Eye);
}
