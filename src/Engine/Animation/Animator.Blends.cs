using System.Numerics;

namespace Embermoor.Engine;

public sealed partial class Animator
{
    private int _main;

    /// <summary>True when a single clip makes the pose, with no blending.</summary>
    private bool IsSingleClip { get; set; }

    private float LengthOf(StateMachine.State state)
    {
        if (state.Blends.Count == 1)
            return state.Blends[0].Clip?.Length ?? 0;

        ComputeWeights(state);
        var (length, total) = (0f, 0f);
        for (var i = 0; i < state.Blends.Count; i++)
        {
            if (state.Blends[i].Clip is { } clip)
                (length, total) = (length + clip.Length * Weights[i], total + Weights[i]);
        }

        return total > 0 ? length / total : 0;
    }

    private Clip? MainClip(StateMachine.State state)
    {
        (_main, IsSingleClip) = (0, true);
        if (state.Blends.Count == 0)
            return null;

        if (state.Blends.Count > 1)
        {
            ComputeWeights(state);
            for (var i = 1; i < state.Blends.Count; i++)
            {
                if (Weights[i] > Weights[_main])
                    _main = i;
            }

            IsSingleClip = Weights[_main] > 0.999f;
        }

        return state.Blends[_main].Clip;
    }

    /// <summary>The weight of each clip of a state; they sum to 1.</summary>
    private void ComputeWeights(StateMachine.State state)
    {
        var blends = state.Blends;
        if (blends.Count <= 1)
            Weights[0] = 1;
        else if (state.ByParameters.Length == 1)
            ComputeWeights1D(blends, _values[state.ByParameters[0]]);
        else
            ComputeWeights2D(blends, new Vector2(_values[state.ByParameters[0]], _values[state.ByParameters[1]]));
    }

    /// <summary>1D blend: the nearest clips on both sides share the weight.</summary>
    private static void ComputeWeights1D(List<StateMachine.Blend> blends, float at)
    {
        var (below, above) = (-1, -1);
        for (var i = 0; i < blends.Count; i++)
        {
            Weights[i] = 0;
            if (blends[i].At <= at && (below < 0 || blends[i].At > blends[below].At))
                below = i;
            if (blends[i].At >= at && (above < 0 || blends[i].At < blends[above].At))
                above = i;
        }

        if (below < 0 || above < 0 || below == above)
        {
            Weights[Math.Max(below, above)] = 1;
            return;
        }

        var span = blends[above].At - blends[below].At;
        Weights[above] = span > 0 ? (at - blends[below].At) / span : 0;
        Weights[below] = 1 - Weights[above];
    }

    /// <summary>2D blend: each clip's weight falls off from its own point toward every other one.</summary>
    private static void ComputeWeights2D(List<StateMachine.Blend> blends, Vector2 at)
    {
        var total = 0f;
        for (var i = 0; i < blends.Count; i++)
        {
            var weight = 1f;
            for (var j = 0; j < blends.Count; j++)
            {
                var offset = blends[j].Point - blends[i].Point;
                if (offset != Vector2.Zero)
                    weight = Math.Min(weight, 1 - Vector2.Dot(at - blends[i].Point, offset) / offset.LengthSquared());
            }

            Weights[i] = Math.Max(0, weight);
            total += Weights[i];
        }

        for (var i = 0; i < blends.Count; i++)
            Weights[i] /= total;
    }
}
