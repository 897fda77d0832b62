using Embermoor.Engine;

namespace Embermoor.Core.Texts;

/// <summary>Gives several labels the one size at which all of them fit.</summary>
public sealed class FontSizeRegulator : Component, IUpdate
{
    /// <summary>The labels that get the same size. Widgets with a label inside, such as buttons, can also be listed.</summary>
    [Content] private List<SceneObject> _texts = [];
    [Content] private float _maxSize = 999;

    private readonly List<string> _measured = [];
    private List<Label> _labels = [];

    public void Update()
    {
        if (HasChanged())
            SetCommonSize();
    }

    protected override void OnEnabled()
    {
        _labels = [.. _texts.Select(text => text.GetInChildren<Label>(inactiveToo: true)!)];
        _measured.Clear();
    }

    private bool HasChanged()
    {
        if (_measured.Count != _labels.Count)
            return true;

        for (var i = 0; i < _labels.Count; i++)
        {
            if (_measured[i] != _labels[i].Text)
                return true;
        }

        return false;
    }

    private void SetCommonSize()
    {
        _measured.Clear();
        foreach (var label in _labels)
        {
            _measured.Add(label.Text);
            (label.Fit, label.Size) = (true, _maxSize);
        }

        // A label in a row still has the width of its previous text until the layout is rebuilt.
        Layout.RebuildAll();
        var size = _labels.Min(label => label.ShownSize);
        foreach (var label in _labels)
            (label.Fit, label.Size) = (false, size);
    }
}
