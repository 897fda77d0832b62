using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Counters;

/// <summary>A progress bar with a text such as "3/10". The filled part slides into a masked track.</summary>
public sealed class ProgressBarView : Component
{
    public enum Orientation { None, Horizontal, Vertical }

    [Content] private Orientation _orientation = Orientation.Horizontal;
    [Content(Required = true)] private Rectangle _progressRectTransform = null!;
    [Content(Required = true)] private Label _tmpProgress = null!;
    [Content] private float _fillDuration = 0.3f;

    /// <summary>
    /// True if the filled part grows from the left instead of sliding. Then it keeps its round ends, and needs neither a mask nor a known
    /// width.
    /// </summary>
    [Content] private bool _grows = false;

    private Tween? _fill;

    private float Share
    {
        get => _progressRectTransform.AnchorMax.X;
        set => _progressRectTransform.AnchorMax = _progressRectTransform.AnchorMax with { X = value };
    }

    public void Set(float current, float max)
    {
        Fill(current, max);
        SetText(current, max);
    }

    /// <summary>Fills the bar and leaves its text alone.</summary>
    public void Fill(float current, float max)
    {
        _fill?.Stop();
        var place = _progressRectTransform.AnchoredPosition;
        if (_grows)
            Share = Math.Clamp(current / max, 0, 1);
        else if (_orientation == Orientation.Horizontal)
            place.X = GetTargetPosition(current, max);
        else if (_orientation == Orientation.Vertical)
            place.Y = GetTargetPosition(current, max);

        _progressRectTransform.AnchoredPosition = place;
    }

    public void SetSmoothly(float current, float max)
    {
        _fill?.Stop();
        var target = GetTargetPosition(current, max);
        if (_grows)
            _fill = Tweens.Change(() => Share, share => Share = share, Math.Clamp(current / max, 0, 1), _fillDuration, this);
        else if (_orientation == Orientation.Horizontal)
            _fill = _progressRectTransform.SlideXTo(target, _fillDuration);
        else if (_orientation == Orientation.Vertical)
            _fill = _progressRectTransform.SlideYTo(target, _fillDuration);

        SetText(current, max);
    }

    public void SetHeight(float height) => _progressRectTransform.Size = _progressRectTransform.Size with { Y = height };

    /// <summary>The position of the filled part in its track: 0 when empty, its own size when full.</summary>
    public float GetTargetPosition(float current, float max)
    {
        var size = _orientation switch
        {
            Orientation.Horizontal => _progressRectTransform.Width,
            Orientation.Vertical => _progressRectTransform.Height,
            _ => 0,
        };
        return Math.Clamp(size / max * current, 0, size);
    }

    public void SetText(float current, float max) =>
        _tmpProgress.Text = string.Create(PluralFormatter.Numbers, $"{current:#,0.######}/{max:#,0.######}");
}
