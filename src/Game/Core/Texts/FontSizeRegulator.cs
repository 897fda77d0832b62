using Embermoor.Engine;

namespace Embermoor.Core.Texts;

/// <summary>Gives several labels the one size at which all of them fit.</summary>
public sealed class FontSizeRegulator : Component, IUpdate
{
    [Content] private List<Label> _texts = [];
    [Content] private float _maxSize = 999;

    private readonly List<string> _measured = [];

    public void Update()
    {
        if (HasChanged())
            SetCommonSize();
    }

    private bool HasChanged()
    {
        if (_measured.Count != _texts.Count)
            return true;

        for (var i = 0; i < _texts.Count; i++)
        {
            if (_measured[i] != _texts[i].Text)
                return true;
        }

        return false;
    }

    private void SetCommonSize()
    {
        _measured.Clear();
        var size = _maxSize;
        foreach (var text in _texts)
        {
            _measured.Add(text.Text);
            (text.Fit, text.Size) = (true, _maxSize);
            size = Math.Min(size, text.ShownSize);
        }

        foreach (var text in _texts)
            (text.Fit, text.Size) = (false, size);
    }
}
