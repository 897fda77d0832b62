namespace Embermoor.Engine;

/// <summary>Shows the particles of its object within a canvas, where one unit is one of the screen.</summary>
internal sealed class ParticleImage : Graphic, ILateUpdate
{
    private Particles? _particles;
    private bool _wasShown;

    public ParticleImage() => TakesPointer = false;

    private protected override void EngineEnabled()
    {
        _particles = Get<Particles>();
        base.EngineEnabled();
    }

    void ILateUpdate.LateUpdate()
    {
        var isShown = _particles is { IsPlaying: true };
        if ((isShown || _wasShown) && Rectangle is { } rectangle)
            Interface.Redraw(rectangle);
        _wasShown = isShown;
    }

    internal override void Emit(ScreenBatch batch, in DrawState paint)
    {
        if (_particles == null)
            return;

        var matrix = batch.Matrix;
        _particles.EmitFlat(batch, paint.Alpha);
        batch.Matrix = matrix;
    }
}
