using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using static Embermoor.Services.Platform.Haptics.HapticWrapper;

namespace Game.Tests.Services.Platform;

public class HapticTests
{
    [Theory]
    [InlineData(PresetType.Selection, "0 10 at 120 120", "0 10")]
    [InlineData(PresetType.HeavyImpact, "0 80 at 255 255", "0 80")]
    [InlineData(PresetType.Success, "0 20 20 80 at 0 40 0 255", "0 20 20 80")]
    [InlineData(PresetType.Warning, "0 60 60 20 at 0 255 0 120", "0 60 60 20")]
    [InlineData(PresetType.Failure, "0 40 20 40 20 80 20 20 at 0 120 0 120 0 255 0 40", "0 40 20 40 20 80 20 20")]
    [InlineData((PresetType)99, "0 40 at 120 120", "0 40")]
    public void A_preset_reaches_each_kind_of_motor_in_its_own_form(PresetType preset, string waveform, string onOff)
    {
        using var host = new HeadlessHost();
        var motor = ScriptedVibrator.Install();

        PlayPreset(preset);
        PlayPreset(PresetType.None);
        motor.HasAmplitudeControl = false;
        PlayPreset(preset);

        Assert.Equal([waveform, onOff], motor.Played);
    }

    [Fact]
    public void Single_pulses_are_clamped_and_broken_patterns_play_nothing()
    {
        using var host = new HeadlessHost();
        var motor = ScriptedVibrator.Install();

        PlayConstant(0, 0, 0.3f);
        PlayEmphasis(7, 0);
        PlayPatternAndroid([0, 1], [1]);
        PlayPatternAndroid(null, null);

        Assert.Equal(["300 at 1", "50 at 255"], motor.Played);
    }

    [Fact]
    public void Kills_vibrate_unless_the_switch_is_off_from_the_very_first()
    {
        using var host = new HeadlessHost();
        var game = host.StartGame();
        host.ClearField();
        var motor = ScriptedVibrator.Install();

        game.HapticManager.HapticEnabled = false;
        Kill(host, "wolf");
        game.HapticManager.HapticEnabled = true;
        Kill(host, "wolf");
        Kill(host, "boss");

        Assert.Equal(["0 20 at 40 40", "0 40 at 120 120"], motor.Played);
    }

    private static void Kill(HeadlessHost host, string id)
    {
        var enemy = host.Wait(EnemiesManager.Instance.SpawnAsync(id, new Vector3(0, 0, 40), 1));
        host.RunFrames(2);
        ((IProjectileDamageReceiver)enemy.Character!).Hit(new HitInfo(HitType.Normal, 1e9f));
    }

    private sealed class ScriptedVibrator : IVibrator
    {
        public bool HasAmplitudeControl { get; set; } = true;
        public List<string> Played { get; } = [];

        public static ScriptedVibrator Install() => (ScriptedVibrator)(Device.Vibrator = new ScriptedVibrator());

        public void PlayWaveform(ReadOnlySpan<long> durations, ReadOnlySpan<int> amplitudes) =>
            Played.Add($"{string.Join(' ', durations.ToArray())} at {string.Join(' ', amplitudes.ToArray())}");

        public void PlayOnOff(ReadOnlySpan<long> durations) => Played.Add(string.Join(' ', durations.ToArray()));
    }
}
