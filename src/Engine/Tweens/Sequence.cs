namespace Embermoor.Engine;

/// <summary>Tweens and callbacks on one timeline. All of them follow the sequence's clock.</summary>
public sealed class Sequence : Tween
{
    private const double Epsilon = 1e-6;

    private readonly record struct Part(double Start, Tween? Tween, Action? Call)
    {
        public double End => Start + (Tween == null ? 0 : Tween.StartDelay + Tween.TotalLength);
    }

    private readonly List<Part> _parts = [];
    private double _lastStart, _at;
    private int _pass;

    /// <param name="owner">Stops it when it is destroyed, and gives it its clock. Without one, the first tween gives the clock.</param>
    public Sequence(IDestroyable? owner = null) : base(null, owner) { }

    /// <summary>After everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(Length, tween);

    /// <summary>Together with what was appended last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(double time, Tween tween)
    {
        if (Owner == null && !_parts.Exists(static p => p.Tween != null))
            On(tween.OwnClock);
        tween.BecomePart();
        _lastStart = time;
        return Add(new Part(time, tween, null));
    }

    public Sequence Append(Action call) => Insert(Length, call);

    public Sequence Insert(double time, Action call) => Add(new Part(time, null, call));

    public Sequence AppendPause(double seconds)
    {
        _lastStart = Length;
        Length += seconds;
        return this;
    }

    /// <summary>Sorted by start; what starts together stays in the order of adding.</summary>
    private Sequence Add(Part part)
    {
        var i = _parts.Count;
        while (i > 0 && _parts[i - 1].Start > part.Start)
            i--;
        _parts.Insert(i, part);
        Length = Math.Max(Length, part.End);
        return this;
    }

    private protected override void Begin()
    {
        (_at, _pass) = (-1, 0);
        foreach (var part in _parts)
            part.Tween?.Forget();
    }

    private protected override void Show(double progress, int pass, bool quietly)
    {
        // A frame can reach into the next pass, or over several.
        while (_pass < pass && !quietly)
        {
            MoveTo(IsThereAndBack && _pass % 2 == 1 ? 0 : Length, quietly: false);
            if (IsStopped)
                return;

            if (IsThereAndBack)
                _pass++;
            else
                StartOver(_pass + 1);
        }

        if (_pass != pass)
        {
            StartOver(pass);
            quietly = true;
        }

        MoveTo(progress * Length, quietly);
    }

    private protected override void ShowStart() => StartOver(0);

    private void StartOver(int pass)
    {
        for (var i = _parts.Count - 1; i >= 0; i--)
        {
            if (_parts[i].Tween is not { } tween)
                continue;

            if (IsIncremental)
                tween.Shift(pass);
            tween.BackToStart();
        }

        (_at, _pass) = (-1, pass);
    }

    private void MoveTo(double time, bool quietly)
    {
        var from = _at;
        _at = time;
        if (time >= from)
        {
            for (var i = 0; i < _parts.Count && !IsStopped; i++)
            {
                if (_parts[i].Start <= time + Epsilon && _parts[i].End > from + Epsilon)
                    Forward(_parts[i], time, quietly);
            }

            return;
        }

        for (var i = _parts.Count - 1; i >= 0 && !IsStopped; i--)
        {
            if (_parts[i].Start < from - Epsilon && _parts[i].End >= time - Epsilon)
                Backward(_parts[i], time, quietly);
        }
    }

    private void Forward(Part part, double time, bool quietly)
    {
        if (part.Tween is not { } tween)
            CallOn(part, quietly);
        else if (time - part.Start - tween.StartDelay is var inner and >= -Epsilon)
            tween.SeekPart(inner, quietly);
    }

    private void Backward(Part part, double time, bool quietly)
    {
        if (part.Tween is not { } tween)
            CallOn(part, quietly);
        else if (time - part.Start - tween.StartDelay is var inner and > Epsilon)
            tween.SeekPart(inner, quietly: true);
        else
            tween.BackToStart();
    }

    private void CallOn(Part part, bool quietly)
    {
        if (!quietly)
            Call(part.Call, Owner);
    }

    internal override void Shift(int passes)
    {
        foreach (var part in _parts)
            part.Tween?.Shift(passes);
    }

    internal override void StopOn(object target)
    {
        base.StopOn(target);
        foreach (var part in _parts)
            part.Tween?.StopOn(target);
    }

    private protected override void Finished()
    {
        foreach (var part in _parts)
            part.Tween?.Release();
    }
}
