namespace Embermoor.Engine;

/// <summary>Nobody hears it.</summary>
internal sealed class SilentDevice : IAudioDevice
{
    public void Feed(List<PlayingSound> playing) { }
    public void End(PlayingSound sound) { }
    public void Pause() { }
    public void Resume() { }
    public void Dispose() { }
}
