namespace Embermoor.Engine;

public sealed partial class Animator
{
    // Animators are updated one after another, so they share these buffers.
    private static readonly float[] Weights = new float[StateMachine.MaxBlends];
    private static PartPose[] _pose = new PartPose[64];

    private PosedParts? _parts;
    private StateMachine? _partsOf;
    private PartPose[] _before = [];
    private float _mixTime, _mixLeft;

    /// <summary>The clip of which every part has been posed, while the others rest.</summary>
    private Clip? _settled;

    /// <summary>Call after changing the hierarchy below: finds the parts again and takes their current pose as the rest pose.</summary>
    public void Rebind()
    {
        if (Machine == null)
            return;

        _parts?.Reset();
        _parts = new PosedParts(Object, Machine.Parts);
        _settled = null;
    }

    private void Bind(StateMachine machine)
    {
        TakeValues(machine);
        if (_partsOf == machine)
            return;

        _partsOf = machine;
        Rebind();
        _before = new PartPose[machine.Parts.Length];
        if (_pose.Length < _before.Length)
            _pose = new PartPose[_before.Length];
    }

    private void ShowPose(float step = 0)
    {
        var state = _state!;
        var clip = MainClip(state);
        if (_mixLeft <= 0 && state.Below == null && clip != null && clip == _settled && IsSingleClip)
        {
            ShowOne(state.Blends[_main], clip);
            return;
        }

        Gather(state);
        if (_mixLeft > 0)
        {
            _mixLeft -= step;
            var t = Ease.SineInOut.At(Math.Clamp(1 - _mixLeft / _mixTime, 0, 1));
            for (var i = 0; i < _before.Length; i++)
                PartPose.Lerp(_before[i], _pose[i], t, out _pose[i]);
        }

        for (var i = 0; i < _before.Length; i++)
            _parts!.Pose(i, _pose[i]);
        _settled = _mixLeft <= 0 && IsSingleClip ? clip : null;
        ShowSwitches(clip);
    }

    private void ShowOne(StateMachine.Blend blend, Clip clip)
    {
        var t = clip.Tracks.Find((float)_phase, out var before, out var after);
        for (var i = 0; i < before.Length; i++)
        {
            PartPose.Lerp(before[i], after[i], t, out var pose);
            _parts!.Pose(blend.Places[i], pose);
        }

        ShowSwitches(clip);
    }

    /// <summary>Freezes the current pose as the source of a cross-fade.</summary>
    private void KeepPose(float mix)
    {
        Gather(_state!);
        if (_mixLeft > 0)
        {
            var t = Ease.SineInOut.At(Math.Clamp(1 - _mixLeft / _mixTime, 0, 1));
            for (var i = 0; i < _before.Length; i++)
                PartPose.Lerp(_before[i], _pose[i], t, out _before[i]);
        }
        else
        {
            _pose.AsSpan(0, _before.Length).CopyTo(_before);
        }

        (_mixTime, _mixLeft) = (mix, mix);
    }

    /// <summary>The poses of all parts of the machine; those that no clip moves get the rest pose.</summary>
    private void Gather(StateMachine.State state)
    {
        _pose.AsSpan(0, _before.Length).Fill(PartPose.Rest);
        if (state.Below != null)
            Sample(state.Below, (float)_phaseBelow);
        Sample(state, (float)_phase);
    }

    private void Sample(StateMachine.State state, float phase)
    {
        ComputeWeights(state);
        var total = 0f;
        for (var b = 0; b < state.Blends.Count; b++)
        {
            var weight = Weights[b];
            if (weight <= 0 || state.Blends[b].Clip is not { } clip)
                continue;

            total += weight;
            var t = clip.Tracks.Find(phase, out var before, out var after);
            var indices = state.Blends[b].Places;
            for (var i = 0; i < indices.Length; i++)
            {
                PartPose.Lerp(before[i], after[i], t, out var pose);
                ref var index = ref _pose[indices[i]];
                if (total <= weight)
                    index = pose;
                else
                    PartPose.Lerp(index, pose, weight / total, out index);
            }
        }
    }

    private void ShowSwitches(Clip? clip)
    {
        foreach (var part in Machine!.SwitchedParts)
        {
            Clip.Motion? motion = null;
            if (clip != null)
            {
                foreach (var other in clip.Tracks.Switches)
                {
                    if (other.Part == Machine.Parts[part])
                        motion = other;
                }
            }

            var time = clip == null ? 0 : (float)_phase * clip.Length;
            _parts!.Show(part, motion?.Active?.IsOnAt(time), motion?.Alpha?.At(time).X);
        }
    }
}
