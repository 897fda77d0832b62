namespace Embermoor.Engine;

/// <summary>Makes playing sounds heard. Time is kept by <see cref="Audio"/>, so that the game runs alike with and without one.</summary>
internal interface IAudioDevice : IDisposable
{
    /// <summary>Starts what is new, and brings volume, pitch and streams up to date. Called for every picture.</summary>
    void Feed(List<PlayingSound> playing);

    /// <summary>The sound came to its end, or was stopped before.</summary>
    void End(PlayingSound sound);

    void Pause();
    void Resume();
}
