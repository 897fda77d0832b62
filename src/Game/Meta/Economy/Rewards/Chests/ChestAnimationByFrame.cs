using Embermoor.Engine;

namespace Embermoor.Meta.Economy.Rewards.Chests;

/// <summary>Plays a sequence of pictures on an image, and stays on the last.</summary>
public sealed class ChestAnimationByFrame : Component
{
    [Content(Required = true)] private Image _image = null!;

    public List<VectorImage> Frames { get; set; } = [];

    public void ResetState() => ShowFrame(0);
    public void ShowLastFrame() => ShowFrame(Frames.Count - 1);
    public void Hide() => _image.Enabled = false;

    public Sequence Play(double duration)
    {
        var sequence = new Sequence(this);
        foreach (var frame in Enumerable.Range(0, Frames.Count))
            sequence.Append(() => ShowFrame(frame)).AppendPause(duration / Frames.Count);
        return sequence;
    }

    private void ShowFrame(int frame) => (_image.Picture, _image.Enabled) = (Frames[frame], true);
}
