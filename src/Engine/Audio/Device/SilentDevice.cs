namespace Embermoor.Engine;

/// <summary>A device that plays nothing.</summary>
internal sealed class SilentDevice : IAudioDevice
{
    public void Feed(List<PlayingSound> playing) { }
    public void End(PlayingSound sound) { }
    public void Pause() { }
    public void Resume() { }
    public void Dispose() { }
}
