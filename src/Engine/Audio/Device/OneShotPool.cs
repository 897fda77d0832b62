using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>One short sound in the device's memory, with a pool of voices that grows on demand.</summary>
internal sealed class OneShotPool : IDisposable
{
    private readonly Raylib_cs.Sound _samples;
    private readonly Stack<Shot> _free = [];

    public unsafe OneShotPool(AudioAsset asset)
    {
        var samples = asset.Samples.Result;
        fixed (short* data = samples)
            _samples = Raylib.LoadSoundFromWave(new Raylib_cs.Wave
            {
                SampleCount = (uint)(samples.Length / asset.Channels),
                SampleRate = Synth.Rate,
                SampleSize = 16,
                Channels = (uint)asset.Channels,
                Data = data,
            });
    }

    public SoundOutput Start(PlayingSound sound)
    {
        var shot = _free.Count > 0 ? _free.Pop() : new Shot(this, Raylib.LoadSoundAlias(_samples));
        shot.Start(sound);
        return shot;
    }

    public void Dispose()
    {
        foreach (var shot in _free)
            shot.Dispose();
        Raylib.UnloadSound(_samples);
    }

    private sealed class Shot(OneShotPool pool, Raylib_cs.Sound alias) : SoundOutput
    {
        public void Start(PlayingSound sound)
        {
            Sound = sound;
            Follow(sound);
            Raylib.PlaySound(alias);
        }

        public override bool Feed()
        {
            if (Sound != null)
            {
                Follow(Sound);
                return true;
            }
            // The device lags slightly behind the game, so the tail is left to end by itself.
            if (Raylib.IsSoundPlaying(alias))
                return true;
            pool._free.Push(this);
            return false;
        }

        public override void End()
        {
            if (Sound!.Position < Sound.Length)
                Raylib.StopSound(alias);
            Sound = null;
        }

        public override void Pause() => Raylib.PauseSound(alias);
        public override void Resume() => Raylib.ResumeSound(alias);
        public override void Dispose() => Raylib.UnloadSoundAlias(alias);

        protected override void SetLoudness(float loudness) => Raylib.SetSoundVolume(alias, loudness);
        protected override void SetPitch(float pitch) => Raylib.SetSoundPitch(alias, pitch);
    }
}
